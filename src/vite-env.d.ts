interface ImportMetaEnv {
  /** The service origin, such as "https://example.org". Left out, it is the page's own. */
  readonly VITE_HOST?: string;
}

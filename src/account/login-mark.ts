// A cookie that the server sets beside the login's, without any secret. Safari deletes what scripts have stored after
// seven days of use without a visit, but keeps the server's cookies: this one then says that there is still a login.

export const hasLoginMark = (): boolean => /(^|; )member=1/.test(document.cookie);

/** Called whenever the page ends or forgets the login. */
export function dropLoginMark(): void {
  // biome-ignore lint/suspicious/noDocumentCookie: not every supported browser has the Cookie Store API
  document.cookie = 'member=; Path=/; Max-Age=0';
}

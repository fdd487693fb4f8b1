// The service worker's messages and its decisions about versions, as pure functions.

/** offline.json: the files of one version. The build writes it. */
export interface OfflineList {
  readonly version: string;
  /** Fingerprint of the security headers that come with these files. */
  readonly policy: string;
  readonly bytes: number;
  readonly files: readonly ListedFile[];
}
export interface ListedFile {
  readonly path: string;
  readonly hash: string;
  readonly bytes: number;
}

/** Which client uses which version. Kept in the cache storage, as the browser stops the worker whenever it likes. */
export interface CacheVersions {
  /** The cache of the version that was activated last. */
  current?: string;
  /** The cache of each window and worker that still runs an older version, by client id. */
  clients: Record<string, string>;
  /** Older versions that are not deleted yet. */
  retired: readonly string[];
}

export type ToWorker = { readonly t: 'skip' } | { readonly t: 'status' };
export type FromWorker =
  | {
      readonly t: 'sw-progress';
      readonly done: number;
      readonly total: number;
      readonly bytes: number;
      readonly version: string;
    }
  | { readonly t: 'sw-failed'; readonly done: number; readonly total: number; readonly why: string }
  | { readonly t: 'sw-ready'; readonly version: string }
  | {
      readonly t: 'sw-status';
      readonly version: string;
      /** Every file is cached: the app opens without a network. */
      readonly ready: boolean;
      readonly files: number;
      readonly bytes: number;
      /** The window that asked runs an older version. */
      readonly stale: boolean;
    };

export const APP_CACHE = 'qm-app-';
/** Caches of an earlier generation of the worker. */
const OLD_CACHE = 'lamuel-';

/** Live data, downloads, the visit page and the list itself: the worker leaves them to the network. */
export const isNetworkOnly = (path: string): boolean =>
  /^\/(api|download|visit)\/|^\/rt(?!\w)|offline\.json$/.test(path);

const APP_PAGE = /^(index\.html|play\/[a-z0-9]{2,20}\/?)?$/;
/** The key under which a version's cache holds the response to this address. */
export function keyOf(address: string, scope: string, navigates: boolean): string {
  const { origin, pathname } = new URL(address);
  const key = origin + pathname;
  const isApp = navigates && key.startsWith(scope) && APP_PAGE.test(key.slice(scope.length));
  return isApp ? `${scope}index.html` : key;
}

/** Cached responses keep their headers, so they are reused only if the security headers have not changed. */
export const canDonate = (old: OfflineList | undefined, list: OfflineList): boolean =>
  Boolean(list.policy) && old?.policy === list.policy;

/** Returns the state after the `own` version is activated. Open clients stay on the `previous` one. */
export function switchOn(
  { clients, retired }: CacheVersions,
  own: string,
  previous: string | undefined,
  open: readonly string[],
): CacheVersions {
  if (!previous) return { current: own, clients, retired };
  return {
    current: own,
    clients: { ...Object.fromEntries(open.map((id) => [id, previous])), ...clients },
    retired: [...new Set([...retired, previous])],
  };
}

/**
 * Returns the caches that can be deleted. While another version installs, every version's cache stays: the install may
 * be filling any of them, even a retired one if a deploy was rolled back.
 */
export function unneeded(names: readonly string[], { current, clients }: CacheVersions, installing: boolean): string[] {
  const used = new Set([current, ...Object.values(clients)]);
  return names.filter(
    (name) => name.startsWith(OLD_CACHE) || (name.startsWith(APP_CACHE) && !installing && !used.has(name)),
  );
}

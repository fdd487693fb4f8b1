// What the offline worker decides, apart from what it does.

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

/** Who uses which version. It lives in the cache storage, as the browser stops the worker whenever it likes. */
export interface CacheVersions {
  /** The cache of the version that was switched on last. */
  current?: string;
  /** The cache of each window and worker that goes on with an older version, by client id. */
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
      /** Every file is here: the app opens without a network. */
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
export const isLive = (path: string): boolean => /^\/(api|download|visit)\/|^\/rt(?!\w)|offline\.json$/.test(path);

const APP_PAGE = /^(index\.html|play\/[a-z0-9]{2,20}\/?)?$/;
/** The address under which a version's cache holds the answer. */
export function keyOf(address: string, scope: string, navigates: boolean): string {
  const { origin, pathname } = new URL(address);
  const key = origin + pathname;
  const isApp = navigates && key.startsWith(scope) && APP_PAGE.test(key.slice(scope.length));
  return isApp ? `${scope}index.html` : key;
}

/** Stored answers are only taken over under equal headers: the page must get those that the server sends now. */
export const canDonate = (old: OfflineList | undefined, list: OfflineList): boolean =>
  Boolean(list.policy) && old?.policy === list.policy;

/** The `own` version is switched on: whoever is open goes on with the `previous` one. */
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
 * Which of these caches can go. While another version is on its way, any cache may be the one that it fills: also a
 * retired one, when a deploy was taken back.
 */
export function unneeded(names: readonly string[], { current, clients }: CacheVersions, onItsWay: boolean): string[] {
  const used = new Set([current, ...Object.values(clients)]);
  return names.filter(
    (name) => name.startsWith(OLD_CACHE) || (name.startsWith(APP_CACHE) && !onItsWay && !used.has(name)),
  );
}

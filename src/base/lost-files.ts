// Waits for scripts that failed to load. The page's head fetches them again (shell/lost-files.js).

import { sleep } from './util.ts';

declare global {
  var lostFiles:
    | {
        /** Fetches what is missing once more. */
        refetch(): Promise<unknown>;
        /** Resolves when nothing is missing any more, or what is missing has been given up. */
        arrived(): Promise<unknown> | undefined;
        /** Reloads the page once the server answers. Resolves only if that has not helped several times. */
        restart(): Promise<void>;
      }
    | undefined;
}

/** Fetches what is missing once more, after an import that failed. WebKit reports the lost file a little later. */
export const refetchLost = (): Promise<unknown> => sleep(200).then(() => globalThis.lostFiles?.refetch());

/**
 * Imports code that the page cannot start without. If it fails, the import is repeated once its files have arrived; as
 * some browsers remember a failed module for the life of the page, the page is reloaded if that fails too.
 */
export const insist = <T>(load: () => Promise<T>): Promise<T> =>
  load().catch(async () => {
    await globalThis.lostFiles?.arrived();
    return load().catch(async (error) => {
      await globalThis.lostFiles?.restart();
      throw error;
    });
  });

// Waits for scripts that failed to load. The page's head fetches them again (shell/lost-files.js).

declare global {
  var lostFiles:
    | {
        /** Fetches what is missing once more, after an import that failed. */
        refetch(): Promise<unknown>;
        /** Resolves when nothing is missing any more, or what is missing has been given up. */
        arrived(): Promise<unknown> | undefined;
        /**
         * Reloads the page once the server answers. Resolves only if that has not helped several times, or if a field
         * holds text.
         */
        restart(): Promise<void>;
      }
    | undefined;
}

export const refetchLost = async (): Promise<unknown> => globalThis.lostFiles?.refetch();

/** When the player leaves, the next page has this long to arrive before this one may restart. */
const LEAVING_MS = 20_000;

/**
 * Imports code that the page cannot start without. If it fails, the import is repeated once its files have arrived; as
 * some browsers remember a failed module for the life of the page, the page is reloaded if that fails too.
 */
export async function insist<T>(load: () => Promise<T>): Promise<T> {
  // Firefox cancels a page's requests as soon as a link is followed, and a reload would then cancel the link.
  let leaving: Promise<unknown> | undefined;
  const leave = () => {
    leaving = new Promise((over) => setTimeout(over, LEAVING_MS));
  };
  addEventListener('beforeunload', leave);
  try {
    return await load().catch(async () => {
      await globalThis.lostFiles?.arrived();
      return load().catch(async (error) => {
        await leaving;
        await globalThis.lostFiles?.restart();
        throw error;
      });
    });
  } finally {
    removeEventListener('beforeunload', leave); // with it, Firefox does not keep the page for a return
  }
}

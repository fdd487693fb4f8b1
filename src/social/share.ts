// Sends a text or a link out of the page: through the system's share sheet, or by the clipboard.

import { copy } from '../base/share.ts';
import { tr } from '../base/tr.ts';
import { toast } from '../ui/toast.ts';

/** How long a text that could not be copied is shown, in milliseconds. */
const READ_MS = 3500;

/** Translates a text that leaves the page, and recomposes the names in it that `playerName` has decomposed. */
export const outgoing = (text: string): string => tr(text).normalize();

/** Copies `text` and shows the toast `done`. If the clipboard refuses, shows the text itself, to be copied by hand. */
export async function copyText(text: string, done: string): Promise<void> {
  try {
    await copy(text);
    toast(done);
  } catch {
    toast(text, READ_MS);
  }
}

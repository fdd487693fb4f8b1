import { shownNick, trAs } from '../base/tr.ts';
import { isEn } from '../i18n/lang.ts';

/**
 * A player's nickname for any plain text: on a canvas, in the HUD, a toast, a 3D label or a result row. Use it alone or
 * inside a sentence, as in `${playerName(nick)}님 차례…`: the sentence is translated and the name is kept. A name longer
 * than `maxLetters` is cut and ends in "…"; do not cut the returned text.
 *
 * The English edition looks up precomposed Hangul syllables only. Decomposed (NFD), a name looks the same, but a player
 * called 다이아몬드 does not become "Diamonds".
 */
export function playerName(nick: string, maxLetters = Number.POSITIVE_INFINITY): string {
  const letters = [...shownNick(nick)];
  const shown = letters.slice(0, maxLetters).join('') + (letters.length > maxLetters ? '…' : '');
  return isEn ? shown.normalize('NFD') : shown;
}

/** One of a game's `seatNames`, for a text that takes any game's. On its own, janggi's 초 would read as "seconds". */
export const sideName = (name: string): string => trAs(name, `${name} 진영`);

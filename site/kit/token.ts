// The notation that board and card figures share: rows of tokens, separated by spaces.

export interface Token {
  /** What lies there; its meaning is the figure's. */
  readonly value: string;
  /** Written `!` after the value: a frame, for the move or the piece that the text is about. */
  readonly marked: boolean;
  /** Written `?`: a red cross, for a bad or forbidden place. */
  readonly crossed: boolean;
  /** Written `~`: drawn faintly, for a piece that is about to come or go. */
  readonly faint: boolean;
  /** Written last, after a colon: a move number or a letter that the text refers to. */
  readonly label: string;
}

/** Reads a token such as `x`, `.!:A` or `o~:3`. */
function tokenOf(word: string): Token {
  const [, value, flags, label = ''] = /^(.+?)([!?~]*)(?::(.+))?$/u.exec(word) ?? [];
  return { value, marked: flags.includes('!'), crossed: flags.includes('?'), faint: flags.includes('~'), label };
}

export const tokensOf = (row: string): Token[] => row.trim().split(/\s+/).map(tokenOf);

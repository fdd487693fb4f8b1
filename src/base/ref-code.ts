// The form of a referral code. The server imports this file too, so it must not use the DOM.

/** Capital letters and digits, without the look-alikes I, O, 0 and 1. */
export const REF_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
export const REF_LENGTH = 7;

/** Normalises a typed or linked code. Returns null if it is invalid. */
export function cleanRef(text?: string | null): string | null {
  const code = (text ?? '').toUpperCase().replace(/[\s-]/g, '');
  return code.length === REF_LENGTH && [...code].every((letter) => REF_ALPHABET.includes(letter)) ? code : null;
}

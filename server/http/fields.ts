import * as v from 'valibot';

// Schemas shared by requests and socket messages. `text` excludes NUL, at which the database cuts a string.

export const text = v.pipe(v.string(), v.maxLength(200), v.excludes('\0'));
export const count = v.pipe(v.number(), v.safeInteger(), v.minValue(0));
export const device = v.pipe(v.string(), v.regex(/^[\w-]{8,40}$/));
/** A whole number in a query string. */
export const digits = v.pipe(v.string(), v.regex(/^\d{1,15}$/), v.transform(Number));
export const score = v.pipe(v.number(), v.finite(), v.minValue(0));
export const dev = v.picklist(['t', 'p']);
export const boardLevel = v.picklist(['easy', 'normal', 'hard', 'online', '-']);

export const cosmetics = v.object({
  avatar: text,
  frame: text,
  name: text,
  ground: text,
  c_hair: text,
  c_hcol: text,
  c_top: text,
  c_bottom: text,
  c_shoe: text,
  c_hat: text,
  c_acc: text,
});
export const garden = v.object({ n: count, tiles: v.record(text, text) });

import { isNative, plugin } from '../base/native.ts';
import { fields } from '../base/store.ts';

const tokenStore = () => (isNative ? plugin('SecureToken') : undefined);

/** The Android shell's encrypted store for one string. Phone backups leave it out. */
export const Secure = {
  get available(): boolean {
    return tokenStore() !== undefined;
  },
  async load(): Promise<string | null> {
    try {
      const { value } = fields(await tokenStore()?.get?.());
      return typeof value === 'string' && value ? value : null;
    } catch {
      return null;
    }
  },
  /** True only when the text was read back as it was written. */
  async save(value: string): Promise<boolean> {
    try {
      await tokenStore()?.set?.({ value });
      return (await Secure.load()) === value;
    } catch {
      return false;
    }
  },
  async clear(): Promise<void> {
    try {
      await tokenStore()?.remove?.();
    } catch {}
  },
};

let last: Promise<void> = Promise.resolve();
/** Saves and clears run one after another, so that a slow one can't undo a later one. */
export function inOrder(step: () => Promise<void>): void {
  last = last.then(step, step);
}

export const pack = (uid: string, token: string): string => `${uid}\n${token}`;
/** Returns the token from a `pack`ed text, if it belongs to this account. */
export function unpack(text: string | null, uid: string): string | null {
  return text?.startsWith(`${uid}\n`) ? text.slice(uid.length + 1) || null : null;
}

// Random ids for this device and for requests. The static pages' presence script uses them too.

const DEVICE_KEY = 'qm.device';
let device = '';

/** A random id for this install. Stored as plain text, not JSON, because the static pages read it too. */
export function deviceId(): string {
  device ||= storedDevice() ?? newDevice();
  return device;
}

function storedDevice(): string | null {
  try {
    return /^[\w-]{8,40}$/.exec(localStorage.getItem(DEVICE_KEY) ?? '')?.[0] ?? null;
  } catch {
    return null;
  }
}

/** A request id: the prefix `kind`, then two base-36 digits for each of `size` random bytes. */
export function randomId(kind: string, size = 10): string {
  const bytes = [...crypto.getRandomValues(new Uint8Array(size))];
  return kind + bytes.map((byte) => byte.toString(36).padStart(2, '0')).join('');
}

function newDevice(): string {
  const id = randomId('d');
  try {
    localStorage.setItem(DEVICE_KEY, id);
  } catch {} // the id then lasts until the page closes
  return id;
}

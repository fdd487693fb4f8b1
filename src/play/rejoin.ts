/** Brings a turn or party match back whose socket dropped. */
export function reconnect(): void {}

import { HOST } from './config.ts';
import { plugin } from './native.ts';
import { tr } from './tr.ts';

/** The service origin: every shared link starts with it. */
export const SITE = HOST;

interface Link {
  readonly title: string;
  readonly text: string;
  readonly url: string;
}

type Shared = 'ok' | 'cancel' | 'fail';

export const canShareLink = (): boolean => Boolean(plugin('Share')?.share) || typeof navigator.share === 'function';

/** Throws if the browser refuses. Those inside messengers refuse `writeText`, and a page on plain http has none. */
export async function copy(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    copyByEvent(text);
  }
}

function copyByEvent(text: string): void {
  let isCopied = false;
  const fill = (e: ClipboardEvent) => {
    e.preventDefault();
    e.clipboardData?.setData('text/plain', text);
    isCopied = true;
  };
  document.addEventListener('copy', fill);
  document.execCommand('copy');
  document.removeEventListener('copy', fill);
  if (!isCopied) throw new Error('The browser refuses to copy');
}

/** Opens the system's share sheet. On "fail" the caller should copy the link instead. */
export async function shareLink(link: Link): Promise<Shared> {
  const shell = plugin('Share')?.share;
  if (shell) return attempt(() => shell({ ...link, dialogTitle: tr('초대 링크 보내기') }));
  return typeof navigator.share === 'function' ? attempt(() => navigator.share(link)) : 'fail';
}

/** Shares a picture, given as a PNG data URL, with its link. Where no picture can be shared, shares the link alone. */
export async function shareImage(png: string, link: Link): Promise<Shared> {
  const message = { title: link.title, text: `${link.text}\n${link.url}` };
  for (const way of [shareInShell, shareInBrowser]) {
    const shared = await way(base64Of(png), message);
    if (shared !== 'fail') return shared;
  }
  return shareLink(link);
}

/** Opens the browser's share sheet for the picture alone: with a text beside it, an iPhone does not offer to save it. */
export const sharePicture = (png: string): Promise<Shared> => shareInBrowser(base64Of(png));

const base64Of = (png: string): string => png.slice(png.indexOf(',') + 1);

/** The shell shares only files, so the picture is first written to the app's cache folder. */
async function shareInShell(base64: string, message: Omit<Link, 'url'>): Promise<Shared> {
  const [share, write] = [plugin('Share')?.share, plugin('CacheFiles')?.write];
  if (!share || !write) return 'fail';
  return attempt(async () => {
    const uri = await write({ path: `share/kivo-${Date.now()}.png`, base64 });
    await share({ ...message, files: [uri], dialogTitle: tr('자랑하기') });
  });
}

async function shareInBrowser(base64: string, message?: Omit<Link, 'url'>): Promise<Shared> {
  const bytes = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
  const files = [new File([bytes], 'morasol.png', { type: 'image/png' })];
  return navigator.canShare?.({ files }) ? attempt(() => navigator.share({ ...message, files })) : 'fail';
}

/** Runs `share`, and tells the player's cancelling from a failure. */
async function attempt(share: () => unknown): Promise<Shared> {
  try {
    await share();
    return 'ok';
  } catch (error) {
    const { name, message } = error instanceof Error ? error : { name: '', message: String(error) };
    return name === 'AbortError' || /cancel|abort/i.test(message || name) ? 'cancel' : 'fail';
  }
}

import { HOST } from './config.ts';
import { plugin } from './native.ts';

/** The service origin: every shared link starts with it. */
export const SITE = HOST;

interface Link {
  readonly title: string;
  readonly text: string;
  readonly url: string;
}

/** Opens the system's share sheet. On "fail" the caller should copy the link instead. */
export async function shareLink(link: Link): Promise<'ok' | 'cancel' | 'fail'> {
  const shell = plugin('Share')?.share;
  try {
    if (shell) await shell({ ...link, dialogTitle: '초대 링크 보내기' });
    else if (typeof navigator.share === 'function') await navigator.share(link);
    else return 'fail';
    return 'ok';
  } catch (error) {
    const { name, message } = error instanceof Error ? error : { name: '', message: String(error) };
    return name === 'AbortError' || /cancel|abort/i.test(message || name) ? 'cancel' : 'fail';
  }
}

// The cookies that scripts can see. The login's own is not one of them.

const has = (cookie: string): boolean => document.cookie.split('; ').includes(cookie);
function write(cookie: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: not every supported browser has the Cookie Store API
  document.cookie = `${cookie}; Path=/`;
}

/**
 * Whether the browser has the cookie that the server sets beside the login's. Safari deletes what scripts have stored
 * after seven days of use without a visit, but keeps the server's cookies: this one then says that there is a login.
 */
export const hasLoginMark = (): boolean => has('member=1');

/** To be called whenever the page ends or forgets the login. */
export const dropLoginMark = (): void => write('member=; Max-Age=0');

/** Whether the browser keeps cookies. Chromium's `navigator.cookieEnabled` is true even where the player blocks them. */
export function keepsCookies(): boolean {
  write('test=1');
  const isKept = has('test=1');
  write('test=; Max-Age=0');
  return isKept;
}

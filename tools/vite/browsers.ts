/** The oldest browsers that the client is built for. The README names the same. */
export const BROWSERS = ['chrome111', 'safari16.4', 'ios16.4', 'firefox121'];

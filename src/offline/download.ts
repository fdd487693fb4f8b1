// Where the site offers the Android app. These files exist only in a deployment with an APK.

/** Always the newest version. */
export const LATEST_APK = '/download/morasol.apk';
export const VERSION_FILE = '/download/version.json';
/** A QR code of the download page's address. */
export const APP_QR = '/icons/app-qr.svg';

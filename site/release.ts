// The Android app that this deployment offers for download, if it names one.

import { createHash } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import { APP, APP_BUILD } from '../src/base/app.ts';
import { DEPLOYMENT } from '../src/base/deployment.ts';
import { kstDay } from '../src/base/seed.ts';

/** The oldest Android that the app installs on. */
export const MIN_ANDROID = { version: '7.0', sdk: 24 } as const;

const linesOf = (setting: string): string[] => setting.split('|').flatMap((line) => line.trim() || []);

function readApk(file: string) {
  const content = readFileSync(file);
  const name = `morasol-${APP.version}.apk`;
  return {
    content,
    name,
    path: `/download/${name}`,
    size: `${(content.length / 2 ** 20).toFixed(1)}MB`,
    sha256: createHash('sha256').update(content).digest('hex'),
    /** The day on which the file was written. */
    built: kstDay(statSync(file).mtimeMs),
    notes: { ko: linesOf(DEPLOYMENT.apkNotes), en: linesOf(DEPLOYMENT.apkNotesEn) },
  };
}

export type Apk = ReturnType<typeof readApk>;
export const APK: Apk | undefined = DEPLOYMENT.apk ? readApk(DEPLOYMENT.apk) : undefined;

/** What an installed app reads to find an update: see `readMeta` in src/offline/update.ts. */
export const versionFile = ({ path, content, notes }: Apk) => ({
  version: APP.version,
  code: APP_BUILD,
  packageId: APP.packageId,
  file: path,
  releaseNotes: notes.ko,
  releaseNotesEn: notes.en,
  minSdk: MIN_ANDROID.sdk,
  bytes: content.length,
});

/*
 * Supplies the text and icon of one settings row and handles a press on it, with isNative choosing
 * between an app pair and a browser pair of functions. Drawing just reads the current update or
 * offline state. A press reads that state again, because it may have changed since the row was
 * drawn.
 */
import { APP } from '../../base/app.ts';
import { withI } from '../../base/korean.ts';
import { isNative } from '../../base/native.ts';
import { applyUpdate, retryOffline, swState } from '../../offline/pwa.ts';
import { checkUpdate, openUpdatePage, unsupported, updateInfo, updateState } from '../../offline/update.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { toast } from '../../ui/toast.ts';

// The version row. In the Android app it checks for a newer build; in a browser it shows the state of the offline files
// and of a waiting update.

interface Version {
  readonly label: string;
  readonly line: string;
  readonly icon: IconName;
  readonly color?: string;
}

export const version = (): Version =>
  isNative ? { label: '앱 버전 · 업데이트 확인', ...appState() } : { label: '앱 버전', ...webState() };
export const pressVersion = (): unknown => (isNative ? pressInApp() : pressInBrowser());

/**
 * "as const" keeps the icon name a literal type, which Version needs; a plain string would not fit
 * IconName.
 */
const updateLine = (line: string) => ({ line, icon: 'update', color: 'var(--mint)' }) as const;
const infoLine = (line: string) => ({ line, icon: 'info' }) as const;

/**
 * A status without an entry gets the general invitation to check, in appState().
 */
const CHECKS: Partial<Record<ReturnType<typeof updateState>['status'], string>> = {
  store: '스토어에서 자동으로 업데이트돼요 · 눌러서 스토어 열기',
  checking: '새 버전을 확인하는 중…',
  latest: '최신 버전이에요 · 눌러서 다시 확인',
  error: '확인하지 못했어요 · 연결한 뒤 눌러서 다시 확인',
};

function appState(): Omit<Version, 'label'> {
  const found = updateInfo();
  if (!found) return infoLine(CHECKS[updateState().status] ?? '눌러서 업데이트 확인');
  return updateLine(
    unsupported()
      ? `새 버전 v${found.version} · 이 기기에서는 설치할 수 없어요`
      : `새 버전 v${withI(found.version)} 나왔어요 · 눌러서 받기`,
  );
}

/**
 * True while a forced check runs, so that further presses do not start a second one.
 */
let checking = false;

async function pressInApp(): Promise<void> {
  // A found version that this device cannot install does not open the page; the press falls
  // through to a new check.
  if (APP.store || (updateInfo() && !unsupported())) return openUpdatePage();
  if (checking) return;
  checking = true;
  const found = await checkUpdate({ force: true });
  checking = false;
  // A check that finds nothing may also have failed, so the status, read after the wait, tells the
  // two apart.
  if (found) toast(`새 버전 v${withI(found.version)} 나왔어요`);
  else if (updateState().status === 'latest') toast('최신 버전이에요');
  else toast('확인하지 못했어요. 인터넷 연결을 확인해 주세요');
}

/**
 * The first match wins: a waiting update is announced even when the offline files are ready. With
 * 5242880 bytes the ready line ends in "(5.0MB)".
 */
function webState(): Omit<Version, 'label'> {
  const { waiting, stale, ready, bytes, failed, progress, supported } = swState();
  if (waiting || stale) return updateLine('새 버전이 준비됐어요 · 눌러서 다시 열기');
  if (ready) return infoLine(`오프라인 준비 완료 · 인터넷 없이도 열려요 (${(bytes / 1024 ** 2).toFixed(1)}MB)`);
  if (failed) return infoLine('오프라인 준비를 마치지 못했어요 · 눌러서 다시 시도');
  if (progress) return infoLine(`오프라인 준비 중 ${progress.done}/${progress.total}`);
  return infoLine(supported ? '오프라인 준비 중…' : '웹 버전은 늘 최신 파일로 열려요');
}

function pressInBrowser(): void {
  const { waiting, stale, failed } = swState();
  if (waiting || stale) {
    // While a game or an edit is in progress the update is put off, and the user has to press
    // again.
    if (applyUpdate() === 'busy') toast('진행 중인 게임 · 편집을 마친 뒤 다시 눌러 주세요');
  } else if (failed) {
    void retryOffline();
    toast('오프라인 준비를 다시 시도해요');
  } else toast(`${APP.name} v${APP.version}${APP.beta ? ' (테스트 버전)' : ''}`);
}

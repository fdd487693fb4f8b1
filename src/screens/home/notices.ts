import { APP } from '../../base/app.ts';
import { pressed } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { withEul, withI } from '../../base/korean.ts';
import { offerEnglish, setLang } from '../../i18n/lang.ts';
import { Api } from '../../net/api.ts';
import { Conn } from '../../net/conn.ts';
import { demand } from '../../offline/demand.ts';
import { applyUpdate, swState } from '../../offline/pwa.ts';
import { openUpdatePage, unsupported, updateInfo } from '../../offline/update.ts';
import { Rank } from '../../ranking/rank.ts';
import { sfx } from '../../ui/audio.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { guardSecondTap, TAP_REACH } from '../../ui/second-tap.ts';
import { toast } from '../../ui/toast.ts';

// The status lines at the top of home. Updates and connection problems are reported here, once, so that other features
// can fail quietly.

interface Bar {
  /** "upd": a new version. "off": a problem with the connection or with records. */
  readonly kind?: 'upd' | 'off';
  readonly icon: IconName;
  readonly title: string;
  readonly line?: string;
  readonly button?: Markup;
  readonly foreign?: boolean;
}
const bar = ({ kind, icon: name, title, line, button, foreign }: Bar) =>
  html`<div class="note-bar ${kind}" ${foreign && html`translate="no"`}>
    ${icon(name)}<div><b>${title}</b>${line && html`<small>${line}</small>`}</div>${button}
  </div>`;

export const homeNotices = (): Markup =>
  html`${[appUpdate(), english(), webUpdate(), connection(), lostRecords()].map((found) => found && bar(found))}`;

function appUpdate(): Bar | false {
  const update = updateInfo();
  if (!update) return false;
  const { version, notes } = update;
  if (unsupported()) {
    return {
      kind: 'upd',
      icon: 'update',
      title: `새 버전 v${withI(version)} 나왔어요`,
      line: '이 기기의 안드로이드 버전에서는 설치할 수 없어요 · 지금 앱은 계속 쓸 수 있어요',
    };
  }
  return {
    kind: 'upd',
    icon: 'update',
    title: '새로운 버전이 나왔어요',
    line: notes[0] ?? `더 좋아진 ${APP.name} v${withEul(version)} 만나 보세요`,
    button: html`<button type="button" class="btn primary" data-upd>업데이트</button>`,
  };
}

const english = (): Bar | false =>
  offerEnglish() && {
    icon: 'globe',
    title: 'English version available',
    line: '모라솔을 영어로 볼 수 있어요',
    button: html`<button type="button" class="btn" data-lang-en>English</button>`,
    foreign: true,
  };

function webUpdate(): Bar | false {
  const { waiting, stale } = swState();
  if (!waiting && !stale) return false;
  return {
    kind: 'upd',
    icon: 'update',
    title: '새 버전이 준비됐어요',
    line: '다시 열면 이 창에 적용돼요 · 기록과 정원은 그대로예요 · 다른 창은 쓰던 버전으로 계속돼요',
    button: html`<button type="button" class="btn primary" data-swapply>다시 열기</button>`,
  };
}

function connection(): Bar | false {
  const { n } = Rank.pending();
  if (Conn.offline) {
    const rest = n > 0 ? ` · 보낼 기록 ${n}개는 연결되면 보내요` : '';
    return {
      kind: 'off',
      icon: 'offline',
      title: Conn.state === 'server' ? '서버에 연결할 수 없어요' : '오프라인으로 즐기는 중',
      line: `혼자 하는 게임 · 퍼즐 · 카드 · AI 연습은 그대로 할 수 있어요 · 기록은 이 기기에 저장돼요${rest}`,
      button: html`<button type="button" class="btn" data-connretry>다시 확인</button>`,
    };
  }
  if (!n) return false;
  return {
    icon: 'clock',
    title: `보내지 못한 기록 ${n}개를 보내는 중이에요`,
    line: '보내면 랭킹 · 포인트에 반영돼요',
  };
}

function lostRecords(): Bar | false {
  const { dropped, expired, rejected } = Rank.pending();
  const lost = dropped + expired + rejected.length;
  if (!lost) return false;
  return {
    kind: 'off',
    icon: 'info',
    title: `랭킹에 반영되지 않은 기록이 ${lost}개 있어요`,
    line: '이 기기 기록에는 남아 있어요',
    button: html`<button type="button" class="btn" data-outlog>자세히</button>`,
  };
}

const ACTS: Readonly<Record<string, (redraw: () => void) => unknown>> = {
  'data-lang-en': () => setLang('en'),
  'data-upd': openUpdatePage,
  'data-swapply'() {
    if (applyUpdate() === 'busy') toast('진행 중인 게임 · 편집을 마친 뒤 다시 눌러 주세요');
  },
  async 'data-connretry'(redraw) {
    const found = await Api.get('/meta', {}, { auth: false, timeout: 5000 }).then(
      () => true,
      () => false,
    );
    toast(found ? '다시 연결됐어요' : '아직 연결되지 않았어요');
    redraw();
    guardSecondTap(TAP_REACH); // the line may go, and what lies below moves up
  },
  'data-outlog': async (redraw) => (await demand(() => import('./lost-records.ts')))?.openLostRecords(redraw),
};

/** Handles a click on a status line's button. Returns whether the click was on one. */
export async function onNoticeClick(e: Event, redraw: () => void): Promise<boolean> {
  const mark = Object.keys(ACTS).find((name) => pressed(e, name));
  if (!mark) return false;
  sfx.ui();
  await ACTS[mark](redraw);
  return true;
}

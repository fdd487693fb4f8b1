import { $, $$, host, pressed, put } from '../base/dom.ts';
import { emit } from '../base/events.ts';
import type { Content } from '../base/html.ts';
import { onBack } from '../base/native.ts';
import { holdFocus } from './focus.ts';
import { icon } from './icons.ts';
import { forgetTap, guardSecondTap, TAP_GUARD_MS, tappedPlace } from './second-tap.ts';

/** The duration of the panel's transition in overlays.css. */
const CLOSING_MS = 320;
/** A new sheet takes no tap for this long. */
const SETTLE_MS = 400;
/** Dragging the grip down by more pixels than this closes the sheet. */
const CLOSE_DRAG = 110;

interface Options {
  /** Inline style of the panel: a game's colours. */
  readonly style?: string;
  /** Runs once, when this sheet has been removed or replaced. */
  readonly onClose?: () => void;
  /** Runs once, as soon as this sheet starts to close or is replaced. */
  readonly onLeave?: () => void;
  /** Asked when a back press, the X, a tap beside the sheet or a drag is to close it. */
  readonly mayClose?: () => boolean | Promise<boolean>;
}
interface Shown {
  readonly mayClose: NonNullable<Options['mayClose']>;
  readonly onClose?: () => void;
  /** Releases the back handler and the focus, and calls `onLeave`. */
  readonly release: () => void;
}

/** The current sheet. Stays set during the closing animation. */
let shown: Shown | null = null;
let closing = 0;
let guardTimer: ReturnType<typeof setTimeout> | undefined;
let wired: ReturnType<typeof wire> | undefined;
const parts = () => (wired ??= wire());

/** The one bottom sheet. */
export const sheet = {
  isOpen: (): boolean => shown !== null,

  /** Opens a sheet, replacing any other. Returns a new element each time, so async work can check `isConnected`. */
  open(content: Content, { style = '', onClose, onLeave, mayClose = () => true }: Options = {}): HTMLElement {
    const { el, panel, body } = parts();
    if (closing) remove();
    const replaced = shown;
    replaced?.release();

    const inner = document.createElement('div');
    inner.className = 'sheet-in';
    put(inner, content);
    body.className = 'sheet-body';
    body.onclick = null;
    body.replaceChildren(inner);
    panel.style.cssText = style;
    el.classList.remove('dragging', 'over-game');
    el.hidden = false;
    guardTaps(el);
    body.scrollTop = 0; // only now: a hidden element cannot be scrolled

    const offBack = onBack(() => {
      void dismiss(true);
      return true;
    });
    const releaseFocus = holdFocus(panel, body); // the keys scroll the element that has the focus
    shown = {
      mayClose,
      onClose,
      release() {
        offBack();
        releaseFocus();
        onLeave?.();
      },
    };
    // Wait two frames: the panel must be painted below the edge before it can slide in.
    requestAnimationFrame(() => requestAnimationFrame(() => el.classList.toggle('open', shown !== null && !closing)));
    notifyClosed(replaced);
    return inner;
  },

  /** `byPlayer`: the player has closed it, other than by a tap. */
  close(immediate = false, byPlayer = false): void {
    if (closing) {
      if (immediate) remove();
      return;
    }
    if (!shown) return;
    const { el, panel } = parts();
    el.classList.remove('open', 'dragging');
    panel.style.removeProperty('--drag');
    shown.release();
    if (byPlayer) forgetTap();
    guardSecondTap(immediate ? 0 : Number.POSITIVE_INFINITY);
    const finish = () => {
      remove();
      emit('qm:sheetclosed');
    };
    if (immediate) finish();
    else closing = window.setTimeout(finish, CLOSING_MS);
  },
};

/** Closes the sheet for the player, who may first have to confirm it. */
async function dismiss(byPlayer = false): Promise<void> {
  const asked = shown;
  const answer = asked?.mayClose() ?? true;
  if (answer === true) sheet.close(false, byPlayer);
  else if ((await answer) && shown === asked) sheet.close();
}

/**
 * A new sheet ignores taps: the second tap of a double tap would press whatever appears under the finger. At the end it
 * ignores only those near the last tap, so that a quick player need not wait.
 */
function guardTaps(el: HTMLElement): void {
  const place = tappedPlace();
  const cover = (clip: string) => el.style.setProperty('--covered', clip);
  clearTimeout(guardTimer);
  cover('none');
  el.classList.add('guarded');
  guardTimer = setTimeout(() => {
    cover(place);
    guardTimer = setTimeout(() => el.classList.remove('guarded'), TAP_GUARD_MS - SETTLE_MS);
  }, SETTLE_MS);
}

function remove(): void {
  clearTimeout(closing);
  closing = 0;
  const gone = shown;
  shown = null;
  parts().el.hidden = true;
  parts().body.replaceChildren();
  notifyClosed(gone);
}

function notifyClosed(gone: Shown | null): void {
  try {
    gone?.onClose?.();
  } catch (error) {
    console.error(error);
  }
}

function wire() {
  const el = host('sheet');
  const [panel, grip, x] = $$('.sheet-panel, .sheet-grip, .sheet-x', el);
  put(x, icon('close'));
  el.addEventListener('click', (e) => {
    if (pressed(e, 'data-close')) void dismiss();
  });

  let from = 0;
  let drag = 0;
  grip.addEventListener('pointerdown', (e) => {
    from = e.clientY;
    drag = 0;
    grip.setPointerCapture(e.pointerId);
    el.classList.add('dragging');
  });
  grip.addEventListener('pointermove', (e) => {
    if (!el.classList.contains('dragging')) return;
    drag = Math.max(0, e.clientY - from);
    panel.style.setProperty('--drag', `${drag}px`);
  });
  const drop = () => {
    if (!el.classList.contains('dragging')) return;
    el.classList.remove('dragging');
    panel.style.removeProperty('--drag');
    if (drag > CLOSE_DRAG) void dismiss(true);
  };
  grip.addEventListener('pointerup', drop);
  grip.addEventListener('pointercancel', drop);
  const body = host('sheetBody');
  // The heading names the sheet. It may come late, as the farm's does, or be redrawn, as a room's is.
  panel.setAttribute('aria-labelledby', 'sheetTitle');
  new MutationObserver(() => $('h2', body)?.setAttribute('id', 'sheetTitle')).observe(body, {
    childList: true,
    subtree: true,
  });
  return { el, panel, body };
}

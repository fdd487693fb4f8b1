import { host, put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { clamp } from '../base/util.ts';
import { icon } from '../ui/icons.ts';
import type { HudParts } from './e.ts';
import { measures } from './runtime.ts';
import type { Stage } from './stage.ts';

const BUMP = { scale: [1, 1.18, 1], offset: [0, 0.4, 1], easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' };
const BUMP_MS = 280;

/** The HUD and banner elements of the page. Games call `hud` on every frame, so only changed parts are written. */
export function pageHud(): Pick<Stage, 'hud' | 'bump' | 'banner'> {
  const label = host('hudLabel');
  const score = host('hudScore');
  const right = host('hudRight');
  const bar = host('hudBar');
  const lives = host('hudLives');
  const banner = host('banner');
  const fill = bar.firstElementChild as HTMLElement;
  const pause = host('btnPause');
  put(pause, icon('pause'));
  // Enter and the space bar are game keys, so a press must not leave the focus on the button. The click is captured to
  // come before the menu opens, which notes where the focus is.
  pause.addEventListener('mousedown', (e) => e.preventDefault());
  pause.addEventListener('click', () => pause.blur(), true);

  // The last value of each part. It is not read back from the page, where it may have been translated.
  const shown = new Map<string, string>();
  function changes(part: keyof HudParts, to: string): boolean {
    if (shown.get(part) === to) return false;
    shown.set(part, to);
    return true;
  }

  function drawLives([left, max]: readonly [number, number]): void {
    if (lives.childElementCount !== max) put(lives, html`${Array.from({ length: max }, () => icon('heart'))}`);
    for (const [i, heart] of [...lives.children].entries()) heart.classList.toggle('off', i >= left);
  }

  return {
    hud(parts, done = false) {
      if (parts.label !== undefined && changes('label', parts.label)) label.textContent = parts.label;
      if (parts.center !== undefined && changes('center', parts.center)) score.textContent = parts.center;
      if (parts.right !== undefined && changes('right', `${done}${html`${parts.right}`}`)) {
        put(right, parts.right ?? '');
        right.hidden = !parts.right;
        right.classList.toggle('done', done);
      }
      if (parts.bar !== undefined) {
        const scale = parts.bar === null ? '' : `scaleX(${clamp(parts.bar, 0, 1).toFixed(3)})`;
        if (changes('bar', scale)) {
          fill.style.transform = scale;
          bar.hidden = !scale;
        }
      }
      if (parts.barColor !== undefined && changes('barColor', parts.barColor)) fill.style.background = parts.barColor;
      if (parts.lives !== undefined && changes('lives', String(parts.lives))) {
        lives.hidden = !parts.lives;
        if (parts.lives) drawLives(parts.lives);
      }
    },
    bump() {
      // Not a CSS animation: restarting one takes a forced layout, in the middle of a game's frame.
      if (!measures.reducedMotion) score.animate(BUMP, BUMP_MS);
    },
    banner(text, ic = 'check', inHud = false) {
      banner.classList.toggle('show', text !== null);
      if (text === null) return;
      banner.classList.toggle('read', inHud);
      put(banner, html`${icon(ic)}<span>${text}</span>`);
    },
  };
}

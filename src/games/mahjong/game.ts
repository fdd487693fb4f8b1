/*
 * Turns presses and the Z key into moves on one shared round. Removing a pair, undoing and
 * shuffling each change the tiles and then call refresh, which recomputes the free flags that
 * pressTile and findPair read. Removed tiles stay in round.tiles with the time at which they went,
 * so undo only has to clear that time. The score is the playing time plus the shuffle penalties,
 * in milliseconds.
 */
import { fmtClock, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { hideBanner } from '../../engine/hud.ts';
import { pressButton } from '../../kits/buttons.ts';
import about from './about.ts';
import { centerOf, draw, layout, tileAt } from './picture.ts';
import { isPresent, newRound, type Round, type Tile } from './round.ts';
import { assign, isFree, matchKey, type Pair, pairUp } from './rules.ts';

let round: Round;

/**
 * Keyed by the button ids that layout in picture.ts assigns. For a hard round it makes no hint
 * button, so hint cannot be reached there.
 */
const BUTTON_ACTIONS = { undo, hint, shuffle };

export default defineGame(about, {
  init() {
    round = newRound(E.level);
    // Must follow newRound: it sorts this round's tiles into the view that tileAt searches, and
    // makes the buttons.
    layout(round);
    refresh();
  },
  update: () => E.hud({ center: fmtClock(time()) }),
  down(x, y) {
    const button = pressButton(round.btns, x, y);
    if (button) BUTTON_ACTIONS[button.id]();
    else pressTile(tileAt(x, y));
  },
  key(name) {
    if (name === 'z') undo();
  },
  layout: () => layout(round),
  draw: (c) => draw(c, round),

  live,
  findPair,
  // A getter, because init replaces the round.
  get _s() {
    return round;
  },
});

/** Seconds of play, with the penalties for shuffling. */
const time = (): number => E.t + round.shuffles * round.shufflePen;

function live(): Tile[] {
  return round.tiles.filter(isPresent);
}

/** Two free tiles that match, if there are any. */
function findPair(): Pair<Tile> | undefined {
  const free = live().filter((tile) => tile.free);
  return pairUp(free, (tile) => tile.kind).at(0);
}

/** After every change of the board. What was selected, hinted or said about the old board no longer holds. */
function refresh(): void {
  const present = live();
  for (const tile of present) tile.free = isFree(tile, present);
  patch(round, { sel: null, hint: null });
  hideBanner();
  E.hud({ center: fmtClock(time()), right: `남은 패 ${present.length}` });
}

function pressTile(tile: Tile | undefined): void {
  const { sel } = round;
  if (!tile) {
    round.sel = null;
  } else if (!tile.free) {
    // A blocked tile only shakes, and the selection stays.
    round.shake = { tiles: [tile], at: E.clock };
    E.sfx.wrong();
  } else if (sel && sel !== tile && matchKey(sel.kind) === matchKey(tile.kind)) {
    remove([sel, tile]);
  } else {
    // A second press on the selected tile deselects it. A free tile that does not match takes over
    // the selection.
    round.sel = tile === sel ? null : tile;
    E.sfx.tap();
  }
}

function remove(pair: Pair<Tile>): void {
  for (const tile of pair) {
    tile.goneAt = E.clock;
    E.burst(...centerOf(tile), '#FFE9A8', 6, 140, 2.5);
  }
  round.hist.push(pair);
  E.sfx.pop();
  E.haptic('light');
  E.acted();
  refresh();
  // An empty board has no pair either, so the win is tested first. The banner has to come after
  // refresh, which hides banners.
  if (!live().length) win();
  else if (!findPair()) E.banner(`더 이상 짝이 없어요. 섞기를 눌러 보세요 (+${round.shufflePen}초)`, 'info', 2200);
}

function win(): void {
  E.sfx.win();
  E.haptic('success');
  // With 300 s of play and two shuffles at 30 s, the score is 360000.
  E.end(null, {
    score: Math.round(time() * 1000),
    delay: 1,
    title: '클리어!',
    stats: [
      ['시간', fmtClock(time())],
      ['섞기', `${round.shuffles}번`],
      ['패 수', `${round.tiles.length}개`],
    ],
  });
}

// ── the buttons ──────────────────────────────────────────────────────────────────────────────────────────────────────

function undo(): void {
  const pair = round.hist.pop();
  if (!pair) {
    E.sfx.wrong();
    return;
  }
  for (const tile of pair) tile.goneAt = null;
  E.sfx.move();
  refresh();
}

function hint(): void {
  const pair = findPair();
  if (!pair) {
    E.banner('짝이 없어요. 섞기를 눌러 보세요', 'info', 1400);
    return;
  }
  round.hint = { tiles: pair, at: E.clock };
  E.sfx.ui();
}

/** Spreads the remaining faces over the remaining places, so that the board can be cleared. */
function shuffle(): void {
  const tiles = live();
  const kinds = tiles.map(({ kind }) => kind);
  const pairs = pairUp(kinds, (kind) => kind);
  // Nothing has been changed up to here, so a failure costs no time and keeps the history.
  const faces = assign(tiles, pairs);
  if (!faces) {
    E.banner('섞어도 풀 수 없는 모양이에요 · 되돌리기로 앞선 짝을 바꿔 보세요', 'info', 2600);
    return;
  }
  for (const [i, tile] of tiles.entries()) tile.kind = faces[i];
  // Undo cannot reach back past a shuffle: the faces were spread over the remaining tiles only,
  // without regard to the pairs in the history.
  patch(round, { shuffles: round.shuffles + 1, hist: [] });
  E.sfx.flip();
  E.popup(`+${round.shufflePen}초`, E.W / 2, E.top + 40, '#FF8FA3', 18);
  refresh();
}

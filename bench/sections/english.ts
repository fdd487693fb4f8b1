// What the English edition adds to a frame, with all dictionaries compiled.
import { EN } from '../../src/i18n/en/index.ts';
import { compile, translate } from '../../src/i18n/matcher.ts';
import { checkSources } from '../../tools/english/check.ts';
import { median, percentile, row, type Section, timed } from '../section.ts';

const FRAMES = 5000;
const STEADY_TEXTS = 30;
/**
 * Factor from the milliseconds of `timed` to microseconds: 0.05 ms becomes 50 µs.
 */
const MICROSECONDS = 1000;

/** Texts that change with every frame, and so are never in the memo. */
const changing = (frame: number) => [
  `${(frame / 60).toFixed(2)}초`,
  `어려움 · 내 최고 기록 ${frame}점`,
  `오늘 휴대폰 ${frame}명 중 3위`,
];

export default {
  run() {
    // A placeholder such as `{0}` becomes 12, so that the text reads like a drawn one. The set
    // drops keys that turn equal, since a repeat would not be a first translation.
    const texts = [...new Set(checkSources().map(({ key }) => key.replace(/\{\d+\}/g, '12')))];
    row(
      'compiling the dictionaries',
      timed(() => compile(EN)),
      'ms',
    );
    // Also translates the steady texts once, before any frame is timed.
    const firstTimes = texts.map((text) => timed(() => translate(text)));
    row(`first translation of each of ${texts.length} texts: slowest`, Math.max(...firstTimes), 'ms');

    const steady = texts.slice(0, STEADY_TEXTS);
    const frames = Array.from({ length: FRAMES }, (_, frame) => {
      // Built outside the timed call, so that formatting the changing texts does not count.
      const drawn = [...steady, ...changing(frame)];
      return timed(() => drawn.map((text) => translate(text))) * MICROSECONDS;
    });
    row(`a frame's texts, ${STEADY_TEXTS} steady and 3 changing: median`, median(frames), 'µs', 200);
    // Of 5000 sorted frames this takes index 4950, which leaves 49 after it.
    row("a frame's texts: 99th percentile", percentile(frames, 0.99), 'µs');
  },
} satisfies Section;

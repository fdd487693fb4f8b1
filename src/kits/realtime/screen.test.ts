// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { onlineTitle } from './screen.ts';

// `r` is checked before `why`, so a void match with "left" is cancelled, while "score" has no
// entry and uses the fallback.
test.each([
  ['win', 'left', '상대가 나갔어요'],
  ['loss', 'left', '기권패'],
  ['loss', 'idle', '입력이 없어 패배했어요'],
  ['win', 'score', '승리!'],
  ['void', 'server', '서버 점검으로 무효가 됐어요'],
  ['void', 'left', '대결이 취소됐어요'],
] as const)('the title of a match that ends in %s by "%s"', (r, why, title) => {
  expect(onlineTitle({ t: 'end', r, why })).toBe(title);
});

// @vitest-environment happy-dom
import { beforeAll, expect, test, vi } from 'vitest';
import { compile } from './matcher.ts';
import { watchPage } from './page.ts';

// Runs once, because watchPage adds observers that are never disconnected; the tests then only
// change the page.
beforeAll(() => {
  compile({
    닫기: 'Close',
    고양이: 'Cat',
    지금: 'Now',
    '{0}위': '#{0}',
    '{0}명 중 {1}': '{1} of {0}',
    '{0}님을 이겼어요!': 'You beat {0}!',
  });
  document.title = '닫기';
  watchPage();
});

// An inline b becomes a hole, so the first row has the key {0}명 중 {1} and is reordered. A div is
// no hole: that row gets no key, and its texts are translated one by one.
test.each([
  ['<b>50</b>명 중 <b>3위</b>', '<b>#3</b> of <b>50</b>'],
  ['<b translate="no">고양이</b>님을 이겼어요!', 'You beat <b translate="no">고양이</b>!'],
  ['지금 <b>고양이</b>', 'Now <b>Cat</b>'],
  ['<b>50</b>명 중 <div>3위</div>', '<b>50</b>명 중 <div>#3</div>'],
  [
    '<code>닫기</code><p class="notranslate" title="닫기">닫기</p>',
    '<code>닫기</code><p class="notranslate" title="닫기">닫기</p>',
  ],
  ['<input placeholder="닫기" data-name="닫기">', '<input placeholder="Close" data-name="닫기">'],
])('%s', async (korean, english) => {
  document.body.innerHTML = `<div>${korean}</div>`;
  // The observer runs only after the current script yields, so the result has to be awaited.
  await vi.waitFor(() => expect(document.body.innerHTML).toBe(`<div>${english}</div>`));
});

test('a rebuilt sentence keeps its very elements, and later changes are translated too', async () => {
  document.body.innerHTML = '<p><b>50</b>명 중 <a>닫기</a></p>';
  const [sentence, link] = document.querySelectorAll('p, a');
  // toBe compares identity: the link was moved to the front, not copied.
  await vi.waitFor(() => expect(sentence.firstChild).toBe(link));
  link.setAttribute('aria-label', '고양이');
  link.textContent = '2위';
  await vi.waitFor(() => expect(link.outerHTML).toBe('<a aria-label="Cat">#2</a>'));
  expect(document.title).toBe('Close');
});

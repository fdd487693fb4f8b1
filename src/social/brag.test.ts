// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { $ } from '../base/dom.ts';
import { bareGame } from '../testing/games.ts';

document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
vi.mock('./brag-card.ts', () => ({ drawCard: async () => ({ toDataURL: () => 'data:image/png;base64,AAAA' }) }));

test('an iPhone saves the card through its share sheet, and downloads nothing', async () => {
  const share = vi.fn(async (_: ShareData) => {});
  const canShare = vi.fn(() => true);
  Object.assign(navigator, { share, canShare });
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone');
  const download = vi.spyOn(HTMLAnchorElement.prototype, 'click');
  const { openBrag } = await import('./brag.ts');
  await openBrag({ g: bareGame('snake'), nick: '민트', big: '87점', cta: '도전!' });

  const save = $('[data-brag="save"]');
  for (const detail of [1, 2]) save?.dispatchEvent(new MouseEvent('click', { detail, bubbles: true }));
  await vi.waitFor(() => expect(share).toHaveBeenCalledOnce());
  expect(Object.keys(share.mock.lastCall?.[0] ?? {}), 'with a text, it could not be saved').toEqual(['files']);

  canShare.mockReturnValue(false);
  save?.click();
  await vi.waitFor(() => expect($('#toast')?.textContent).toBe('그림을 길게 눌러 저장해 주세요'));
  expect(download).not.toHaveBeenCalled();
});

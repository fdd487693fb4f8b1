import { insist } from '../base/lost-files.ts';
import { isEn } from './lang.ts';

/** Resolves when text can be drawn: for English, once the dictionaries have loaded. Without them the text stays Korean. */
export const ready: Promise<void> = isEn
  ? insist(() => import('./english.ts'))
      .then(({ start }) => start())
      .catch((error) => console.error('영어 사전을 불러오지 못했어요', error))
  : Promise.resolve();

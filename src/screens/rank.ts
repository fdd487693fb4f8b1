/*
 * Fills the ranking tab with a notice that the weekly ranking opens soon.
 */
import { opensLater } from './later.ts';

export const renderRank = (): void => opensLater('rank', 'trophy', '랭킹', '주간 랭킹이 곧 열려요');

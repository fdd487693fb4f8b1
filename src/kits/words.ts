// Counts and labels whose Korean has several meanings, so that the English edition has to be told which one is meant.

import { trAs } from '../base/tr.ts';

/** Cells of a grid. The same text also counts the farm's plots. */
export const cellCount = (cells: number): string => trAs(`${cells}칸`, `격자 ${cells}칸`);

/** Cleared lines. With 9, 13 or 19 the same text names the size of a go board. */
export const lineCount = (lines: number): string => trAs(`${lines}줄`, `지운 줄 ${lines}개`);

/** The result's label for the board's size. The same word also counts games. */
export const boardLabel = (): string => trAs('판', '판 크기');

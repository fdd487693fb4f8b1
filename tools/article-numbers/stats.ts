// Arithmetic and formatting that the articles' scripts share.

export const percent = (share: number): string => `${(100 * share).toFixed(1)}%`;

export const mean = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

/** The share of the items for which `test` holds, as a percentage. */
export const shareOf = <T>(items: readonly T[], test: (item: T) => boolean): string =>
  percent(items.filter(test).length / items.length);

/** The numbers from 1 to `count`, for seeds and deal numbers. */
export const upTo = (count: number): number[] => Array.from({ length: count }, (_, i) => i + 1);

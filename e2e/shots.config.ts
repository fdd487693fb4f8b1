import base from '../playwright.config.ts';

const sizes = { phone: [390, 844], tablet: [820, 1180], desk: [1440, 900] } as const;

/** Pictures of every screen at three sizes, saved in shots/ for looking at. */
export default {
  ...base,
  testDir: '.',
  testMatch: 'shots.ts',
  projects: Object.entries(sizes).map(([name, [width, height]]) => ({
    name,
    use: { viewport: { width, height }, hasTouch: true, deviceScaleFactor: name === 'desk' ? 1 : 2 },
  })),
};

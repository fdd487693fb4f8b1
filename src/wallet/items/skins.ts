/*
 * Lists the looks of four games and turns them into catalogue items. Unlike the clothing tables,
 * each row carries its drawing data as one finished object in the fifth column, typed by the game
 * it belongs to. That object goes to item() unchanged, so the id, price and rarity come from the
 * first four columns alone. The first row of each table is free and serves as that game's default.
 */
import {
  type FlappySkin,
  type GomokuSkin,
  type ItemDef,
  item,
  type Row,
  type ShooterSkin,
  type SnakeSkin,
} from './item.ts';

// The skins of gomoku, snake, flappy and shooter.

const GOMOKU: readonly Row<[GomokuSkin]>[] = [
  [
    'wood',
    '나무 바둑판',
    0,
    'common',
    {
      board: ['#E8B96A', '#C98E45'],
      line: 'rgba(70,40,10,.7)',
      star: 'rgba(70,40,10,.85)',
      black: ['#5A5D78', '#0E0F1A'],
      white: ['#FFFFFF', '#CFCBC0'],
      grain: true,
    },
  ],
  [
    'marble',
    '대리석',
    800,
    'rare',
    {
      board: ['#F2F1EE', '#CFCCC6'],
      line: 'rgba(80,80,90,.55)',
      star: 'rgba(60,60,70,.7)',
      black: ['#6A6F88', '#15172A'],
      white: ['#FFFFFF', '#E4E7F0'],
    },
  ],
  [
    'jade',
    '옥',
    800,
    'rare',
    {
      board: ['#7FD6B0', '#3E9E7A'],
      line: 'rgba(10,60,40,.6)',
      star: 'rgba(10,60,40,.8)',
      black: ['#4A5A55', '#0B1512'],
      white: ['#FFFFFF', '#D9F2E6'],
    },
  ],
  [
    'neon',
    '네온',
    1800,
    'legend',
    {
      board: ['#141733', '#0B0D22'],
      line: 'rgba(79,209,255,.45)',
      star: '#4FD1FF',
      black: ['#FF6FB5', '#8A1E5C'],
      white: ['#E9FFFF', '#4FD1FF'],
      glow: true,
    },
  ],
];

/**
 * The rainbow skin still gives all three colours, because the type requires them beside the flag.
 */
const SNAKE: readonly Row<[SnakeSkin]>[] = [
  ['green', '초록 뱀', 0, 'common', { outer: '#2E9E4F', inner: '#6EE06E', head: '#8BF58B' }],
  ['coral', '산호 뱀', 500, 'rare', { outer: '#C2410C', inner: '#FF8A5B', head: '#FFB08A' }],
  ['gold', '황금 뱀', 1500, 'epic', { outer: '#B7791F', inner: '#FFD34D', head: '#FFE58A' }],
  ['rainbow', '무지개 뱀', 1500, 'legend', { outer: '#555', inner: '#fff', head: '#fff', rainbow: true }],
];

/**
 * Only the phoenix has a glow; for the other birds the field is absent, so code that draws them
 * must allow for undefined.
 */
const FLAPPY: readonly Row<[FlappySkin]>[] = [
  ['yellow', '새싹새', 0, 'common', { body: '#7FD9A8', belly: '#EFFFF5', wing: '#46B37E' }], // green, but the id is fixed
  ['blue', '파랑새', 500, 'rare', { body: '#4FA3FF', belly: '#D6ECFF', wing: '#2E6FD1' }],
  ['flamingo', '홍학', 500, 'rare', { body: '#FF8FB8', belly: '#FFE0EC', wing: '#E85D8F' }],
  ['penguin', '펭귄', 900, 'epic', { body: '#2B3350', belly: '#FFFFFF', wing: '#1A1F33' }],
  ['phoenix', '불사조', 1800, 'legend', { body: '#FF6A3D', belly: '#FFD34D', wing: '#E0331F', glow: '#FF8A3D' }],
];

/**
 * Every ship has a glow, while the edge colour is optional and set for the dark stealth hull
 * alone.
 */
const SHOOTER: readonly Row<[ShooterSkin]>[] = [
  ['basic', '기본 기체', 0, 'common', { hull: '#EAF0FF', core: '#4F7BFF', flame: '#FFB547', glow: '#4F7BFF' }],
  ['red', '레드 스트라이커', 600, 'rare', { hull: '#FFE3E3', core: '#FF4D5E', flame: '#FFD34D', glow: '#FF4D5E' }],
  ['gold', '골드 에이스', 1500, 'epic', { hull: '#FFE9A8', core: '#E0A020', flame: '#FFFFFF', glow: '#FFC24B' }],
  [
    'stealth',
    '스텔스',
    1800,
    'legend',
    { hull: '#2A2E45', core: '#4FF3FF', flame: '#B57CFF', glow: '#4FF3FF', edge: '#4FF3FF' },
  ],
];

/**
 * row[4] is passed on without a copy, so an item's data is the very object in the table. Changing
 * it at run time would change the skin for every user of the catalogue.
 */
export const SKINS: readonly ItemDef[] = [
  ...GOMOKU.map((row) => item('skin_gomoku', row, row[4])),
  ...SNAKE.map((row) => item('skin_snake', row, row[4])),
  ...FLAPPY.map((row) => item('skin_flappy', row, row[4])),
  ...SHOOTER.map((row) => item('skin_shooter', row, row[4])),
];

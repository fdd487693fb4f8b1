/*
 * Lists the character's hair, hair colours and clothes as compact rows and turns them into
 * catalogue items. Each table belongs to one slot, and its first row is the free item that fills
 * the slot by default. The shared first four columns go to item(), which builds the id and the
 * price, while the later columns become the drawing data. The order of rows and of tables carries
 * over into the exported list.
 */
import { type DataOf, type ItemDef, item, type Row } from './item.ts';

// What the character wears in the walkable garden.

const HAIR: readonly Row[] = [
  ['short', '짧은 머리', 0, 'common'],
  ['bob', '단발', 300, 'common'],
  ['spiky', '삐죽 머리', 400, 'common'],
  ['long', '긴 생머리', 600, 'rare'],
  ['pony', '포니테일', 600, 'rare'],
  ['bun', '올림머리', 700, 'rare'],
  ['curly', '곱슬머리', 900, 'epic'],
  ['twin', '양갈래', 900, 'epic'],
];

/**
 * The colour is the fifth column and the optional sheen flag the sixth. Silver alone sets the
 * flag; for the other rows it reads as undefined.
 */
const HAIR_COLORS: readonly Row<[c: string, sheen?: true]>[] = [
  ['brown', '갈색', 0, 'common', '#4a3122'],
  ['black', '검은색', 200, 'common', '#1d1a1f'],
  ['blond', '금발', 500, 'rare', '#e8c26a'],
  ['red', '붉은색', 500, 'rare', '#b7412e'],
  ['pink', '분홍', 700, 'epic', '#f28bb5'],
  ['blue', '파랑', 700, 'epic', '#4f86e8'],
  ['mint', '민트', 700, 'epic', '#5fd3b4'],
  ['silver', '은발', 1200, 'legend', '#d9dde6', true],
];

/**
 * The columns after the rarity are positional, so a row that sets metal must also give both
 * colours, as the gold shoes do. Kind selects the form and need not equal the key.
 */
type Wear<Kind> = Row<[kind: Kind, c1?: string, c2?: string, metal?: true]>;

const OWN_COLOR = '닉네임마다 정해진 색이에요';
/**
 * The free tee has no colours on purpose: its missing c1 means that the colour comes from the
 * nickname. Taking the kinds from DataOf makes an unknown kind a type error.
 */
const TOPS: readonly Wear<DataOf['c_top']['kind']>[] = [
  ['tee', '내 색 티셔츠', 0, 'common', 'tee'],
  ['stripe', '줄무늬 티', 300, 'common', 'stripe', '#ffffff', '#2f6fd6'],
  ['check', '체크 셔츠', 500, 'rare', 'check', '#d94a3d', '#7a1f1a'],
  ['hoodie', '후드티', 700, 'rare', 'hoodie', '#8e9bb0', '#6f7c92'],
  ['knit', '니트 스웨터', 700, 'rare', 'knit', '#f0b44c', '#d9952a'],
  ['jersey', '축구 유니폼', 1000, 'epic', 'jersey', '#e53935', '#ffffff'],
  ['suit', '정장', 1500, 'epic', 'suit', '#2b3245', '#c62828'],
  ['hanbok', '한복 저고리', 2000, 'legend', 'hanbok', '#ffd9e6', '#d6336c'],
];

/**
 * Jeans and cargo share the kind 'pants' and differ in colour alone, so the key tells items apart
 * and the kind does not.
 */
const BOTTOMS: readonly Wear<DataOf['c_bottom']['kind']>[] = [
  ['jeans', '청바지', 0, 'common', 'pants', '#3d4f6b'],
  ['shorts', '반바지', 300, 'common', 'shorts', '#4b6f9a'],
  ['cargo', '카키 바지', 400, 'common', 'pants', '#8a7a52'],
  ['track', '운동복 바지', 500, 'rare', 'track', '#22283a', '#ffffff'],
  ['skirt', '치마', 600, 'rare', 'skirt', '#7e57c2'],
  ['overall', '멜빵바지', 1200, 'epic', 'overall', '#4a76b8'],
];

const SHOES: readonly Wear<DataOf['c_shoe']['kind']>[] = [
  ['black', '검은 운동화', 0, 'common', 'sneaker', '#2b2b2b', '#f2f2f2'],
  ['white', '흰 운동화', 300, 'common', 'sneaker', '#f4f4f4', '#c9c9c9'],
  ['red', '빨간 운동화', 300, 'common', 'sneaker', '#e53935', '#ffffff'],
  ['sandal', '샌들', 400, 'rare', 'sandal', '#a1714b'],
  ['boots', '장화', 600, 'rare', 'boots', '#ffcc33'],
  ['gold', '황금 운동화', 1500, 'legend', 'sneaker', '#ffcc33', '#fff4c2', true],
];

/**
 * 'none' is a real item with its own id, c_hat_none, so taking a hat off means wearing this one
 * and the slot is never empty.
 */
const HATS: readonly Wear<DataOf['c_hat']['kind']>[] = [
  ['none', '모자 없음', 0, 'common', 'none'],
  ['ribbon', '리본', 300, 'common', 'ribbon', '#ff5a8a'],
  ['cap', '야구 모자', 400, 'common', 'cap', '#2f6fd6', '#ffffff'],
  ['beanie', '비니', 500, 'rare', 'beanie', '#3fae7a', '#ffffff'],
  ['straw', '밀짚모자', 600, 'rare', 'straw', '#e8c77a', '#d64545'],
  ['catears', '고양이 귀', 900, 'epic', 'catears', '#3b3b3b', '#ff9fbf'],
  ['wizard', '마법사 모자', 1500, 'epic', 'wizard', '#5b3fb5', '#ffd34d'],
  ['crown', '왕관', 2500, 'legend', 'crown', '#ffcc33', '#e53950'],
];

const ACCESSORIES: readonly Wear<DataOf['c_acc']['kind']>[] = [
  ['none', '소품 없음', 0, 'common', 'none'],
  ['glasses', '동그란 안경', 300, 'common', 'glasses', '#3b2a20'],
  ['scarf', '목도리', 400, 'common', 'scarf', '#e53935', '#ffffff'],
  ['shades', '선글라스', 600, 'rare', 'shades', '#1d1d1d'],
  ['backpack', '책가방', 700, 'rare', 'backpack', '#ff8a3d', '#c2571b'],
  ['headphones', '헤드폰', 900, 'epic', 'headphones', '#f4f4f4', '#4f86e8'],
  ['wings', '천사 날개', 3000, 'legend', 'wings', '#ffffff', '#dbe9ff'],
];

/**
 * The gaps skip name, price and rarity, which item() reads itself. Short rows leave the remaining
 * fields undefined: the glasses give c1 '#3b2a20' and no c2 or metal.
 */
const worn = <Kind>([key, , , , kind, c1, c2, metal]: Wear<Kind>) => ({ key, kind, c1, c2, metal });

/**
 * The gold shoes, for example, become id 'c_shoe_gold' with price { p: 1500 } and metal true. The
 * tee alone gets a description; the other tops spread an empty object, which adds nothing.
 */
export const CHARACTER: readonly ItemDef[] = [
  ...HAIR.map((row) => item('c_hair', row, { key: row[0], style: row[0] })),
  ...HAIR_COLORS.map((row) => item('c_hcol', row, { key: row[0], c: row[4], sheen: row[5] })),
  ...TOPS.map((row) => item('c_top', row, worn(row), row[0] === 'tee' ? { desc: OWN_COLOR } : {})),
  ...BOTTOMS.map((row) => item('c_bottom', row, worn(row))),
  ...SHOES.map((row) => item('c_shoe', row, worn(row))),
  ...HATS.map((row) => item('c_hat', row, worn(row))),
  ...ACCESSORIES.map((row) => item('c_acc', row, worn(row))),
];

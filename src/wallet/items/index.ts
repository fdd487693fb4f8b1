/*
 * Assembles the whole item catalogue and the shop's tabs and slots. Each table holds short rows
 * for one slot; item() adds the slot's prefix to the key and turns a price of 0 into null, and the
 * mapping beside it turns the extra columns into drawing data. Character items and game skins
 * arrive ready-made and are spread into the same list. An index by id is built once from that list
 * when the module loads, so the tables must be complete by then.
 */
import { CHARACTER } from './character.ts';
import { type DataOf, type Ground, type ItemDef, item, type Pair, type Rarity, type Row, type Slot } from './item.ts';
import { SKINS } from './skins.ts';

export { type Counts, farmSize, GARDEN_MIN, landSize, remapGarden, STARTER } from './land.ts';
export { DEFAULTS, PUBLIC_SLOTS } from './slots.ts';

// The item catalogue. Items change looks only, never a result. Stored wallets hold the ids, so never change one.

export const RARITY: Readonly<Record<Rarity, { readonly name: string; readonly color: string }>> = {
  common: { name: '일반', color: '#A9AECF' },
  rare: { name: '레어', color: '#4FA3FF' },
  epic: { name: '에픽', color: '#B57CFF' },
  legend: { name: '전설', color: '#FFC24B' },
};

/**
 * The const assertion keeps the ids as literal types. ShopTab is derived from them, so a slot that
 * names an unknown tab fails to compile.
 */
export const TABS = [
  { id: 'garden', name: '정원' },
  { id: 'char', name: '캐릭터' },
  { id: 'avatar', name: '아바타' },
  { id: 'frame', name: '테두리' },
  { id: 'name', name: '닉네임' },
  { id: 'theme', name: '앱 테마' },
  { id: 'fx', name: '이펙트' },
  { id: 'skin', name: '게임 스킨' },
] as const;
export type ShopTab = (typeof TABS)[number]['id'];

/**
 * Excluding 'garden' makes the type refuse a row for decorations, which have no equipped item.
 */
interface ShopSlot {
  readonly id: Exclude<Slot, 'garden'>;
  readonly name: string;
  readonly tab: ShopTab;
}
/** Decorations have no row here: they are placed, not worn. */
export const SLOTS: readonly ShopSlot[] = [
  { id: 'ground', name: '정원 바닥', tab: 'garden' },
  { id: 'land', name: '정원 넓히기', tab: 'garden' },
  { id: 'facility', name: '시설', tab: 'garden' },
  { id: 'farm', name: '텃밭 넓히기', tab: 'garden' },
  { id: 'c_hair', name: '머리 모양', tab: 'char' },
  { id: 'c_hcol', name: '머리 색', tab: 'char' },
  { id: 'c_top', name: '상의', tab: 'char' },
  { id: 'c_bottom', name: '하의', tab: 'char' },
  { id: 'c_shoe', name: '신발', tab: 'char' },
  { id: 'c_hat', name: '모자', tab: 'char' },
  { id: 'c_acc', name: '소품', tab: 'char' },
  { id: 'avatar', name: '아바타', tab: 'avatar' },
  { id: 'frame', name: '테두리', tab: 'frame' },
  { id: 'name', name: '닉네임 색', tab: 'name' },
  { id: 'theme', name: '앱 테마', tab: 'theme' },
  { id: 'fx', name: '타격 이펙트', tab: 'fx' },
  { id: 'cele', name: '신기록 축하', tab: 'fx' },
  { id: 'skin_gomoku', name: '오목 판', tab: 'skin' },
  { id: 'skin_snake', name: '스네이크', tab: 'skin' },
  { id: 'skin_flappy', name: '파닥파닥 새', tab: 'skin' },
  { id: 'skin_shooter', name: '스타 슈터 기체', tab: 'skin' },
];
/**
 * Compares values and never uses the id as a property name, so 'toString' gives an empty string,
 * as does 'garden', which has no row.
 */
export const slotName = (id: string): string => SLOTS.find((slot) => slot.id === id)?.name ?? '';

// biome-ignore format: one row a ground
const GROUNDS: readonly Row<[top: Pair, side: Pair, sky: Pair, deco: Ground['deco']]>[] = [
  ['grass', '초록 정원', 0, 'common', ['#8EDB6A', '#7FCF5E'], ['#7A5634', '#644528'], ['#8FD3FF', '#E3F5FF'], 'clouds'],
  ['blossom', '벚꽃 언덕', 1200, 'rare', ['#FFCCE2', '#FFBAD6'], ['#B97A93', '#A36880'], ['#FFD9EC', '#FFF6FB'], 'petals'],
  ['beach', '모래 해변', 1200, 'rare', ['#F7DFA0', '#EFD28A'], ['#C9A35E', '#B38C4A'], ['#6FD3FF', '#D8F6FF'], 'sea'],
  ['snow', '눈 마을', 1500, 'epic', ['#F4F8FF', '#E3ECFA'], ['#9DB2CF', '#8AA0BF'], ['#BFD0EE', '#EEF3FC'], 'snow'],
  ['night', '밤하늘 정원', 2250, 'legend', ['#3E7A4A', '#356B40'], ['#2A1E14', '#22180F'], ['#0B0F2E', '#2A2466'], 'stars'],
];

/**
 * The key serves twice: 'gcat' becomes the id gd_gcat and also the art name. The starter garden
 * refers to sprout, flower, bush, rock and fence by id, so those keys must stay.
 */
const DECORATIONS: readonly Row[] = [
  ['sprout', '새싹', 40, 'common'],
  ['flower', '튤립', 70, 'common'],
  ['bush', '덤불', 90, 'common'],
  ['sunflower', '해바라기', 120, 'common'],
  ['cactus', '선인장', 150, 'common'],
  ['tree', '둥근 나무', 300, 'rare'],
  ['cherry', '벚꽃나무', 600, 'epic'],
  ['maple', '단풍나무', 600, 'epic'],
  ['rock', '돌', 40, 'common'],
  ['fence', '울타리', 60, 'common'],
  ['bench', '벤치', 250, 'rare'],
  ['lamp', '가로등', 350, 'rare'],
  ['mailbox', '우체통', 300, 'rare'],
  ['pond', '연못', 500, 'rare'],
  ['tent', '텐트', 800, 'epic'],
  ['fountain', '분수', 900, 'epic'],
  ['cabin', '오두막', 1800, 'legend'],
  ['butterfly', '나비', 200, 'rare'],
  ['gcat', '낮잠 고양이', 500, 'epic'],
  ['puppy', '강아지', 500, 'epic'],
  ['bunny', '아기 토끼', 400, 'rare'],
  ['firefly', '반딧불이', 750, 'epic'],
];
/**
 * Its price of 0 becomes null, just like that of a free default. The earned text given in the item
 * list is what tells the two apart, which is why the trophy is kept out of the decorations table.
 */
const TROPHY: Row = ['trophy', '1위 트로피', 0, 'legend'];

/**
 * The key is the new side in tiles: '8' gives the id ld_8 and n = 8. landSize() has its own list
 * of sizes, so a new row has no effect until that list knows it too. The last column is the full
 * id, prefix included, of the expansion to own first.
 */
const LAND: readonly Row<[desc: string, need?: string]>[] = [
  ['8', '정원 8×8', 2000, 'rare', '정원을 8×8로 넓혀요'],
  ['10', '정원 10×10', 5000, 'epic', '정원을 10×10으로 넓혀요 (8×8 먼저)', 'ld_8'],
  ['12', '정원 12×12', 10000, 'legend', '정원을 12×12로 넓혀요 (10×10 먼저)', 'ld_10'],
];
/**
 * Here the number counts plots and is not a side: fm_9 means nine plots, not 9 × 9. A farm without
 * expansions has 2, and farmSize() repeats these sizes in its own list.
 */
const FARM: readonly Row<[desc: string, need?: string]>[] = [
  ['4', '텃밭 4칸', 800, 'rare', '텃밭을 4칸으로 넓혀요'],
  ['6', '텃밭 6칸', 2000, 'epic', '텃밭을 6칸으로 넓혀요 (4칸 먼저)', 'fm_4'],
  ['9', '텃밭 9칸', 5000, 'legend', '텃밭을 9칸으로 넓혀요 (6칸 먼저)', 'fm_6'],
];
/**
 * The kind set for this item in the list below is the value that other players' facility lists are
 * checked against, so it has to stay in step with what is sent.
 */
const WATERPARK: Row = ['waterpark', '워터파크', 3000, 'legend'];
const WATERPARK_DESC = '정원 앞마당에 워터파크 입구가 생겨요 · 들어가면 수영장과 물이 흐르는 미끄럼틀';

/**
 * Every key but 'default' needs a drawing of the same name in avatars.ts. The default has none,
 * and the missing picture is what marks the letter avatar.
 */
const AVATARS: readonly Row[] = [
  ['default', '이니셜', 0, 'common'],
  ['cat', '고양이', 300, 'common'],
  ['dog', '강아지', 300, 'common'],
  ['bear', '곰', 300, 'common'],
  ['chick', '병아리', 300, 'common'],
  ['rabbit', '토끼', 600, 'rare'],
  ['frog', '개구리', 600, 'rare'],
  ['penguin', '펭귄', 600, 'rare'],
  ['panda', '판다', 600, 'rare'],
  ['fox', '여우', 1200, 'epic'],
  ['tiger', '호랑이', 1200, 'epic'],
  ['robot', '로봇', 1200, 'epic'],
  ['alien', '외계인', 2250, 'legend'],
];

/**
 * The key also forms a class name, with a hyphen where the id has an underscore: 'gold' gives the
 * class fr-gold and the id fr_gold. Renaming a key therefore breaks styles as well as stored
 * wallets.
 */
const FRAMES: readonly Row<[desc?: string]>[] = [
  ['none', '없음', 0, 'common'],
  ['silver', '실버', 500, 'rare', '은은하게 빛나는 은빛 테두리'],
  ['neon', '네온', 1200, 'epic', '숨 쉬듯 빛나는 네온 테두리'],
  ['flame', '불꽃', 1500, 'epic', '일렁이는 불꽃 테두리'],
  ['gold', '골드', 2250, 'legend', '랭커의 상징, 황금 테두리'],
  ['diamond', '다이아', 3000, 'legend', '반짝이는 다이아몬드 테두리'],
  ['rainbow', '무지개', 3750, 'legend', '빙글빙글 도는 무지개 테두리'],
];

/**
 * Keys such as 'gold' and 'rainbow' recur in other tables. The slot prefix keeps the ids apart, as
 * in nm_gold, fr_gold and th_gold.
 */
const NAMES: readonly Row[] = [
  ['default', '기본', 0, 'common'],
  ['mint', '민트', 400, 'rare'],
  ['pink', '핑크', 400, 'rare'],
  ['sky', '하늘', 400, 'rare'],
  ['gold', '골드', 1200, 'epic'],
  ['rainbow', '무지개', 2250, 'legend'],
];

const THEMES: readonly Row<[c1: string, c2: string, c3: string]>[] = [
  ['midnight', '미드나잇', 0, 'common', '#8A6CFF', '#5B7BFF', '#35C8FF'],
  ['aurora', '오로라', 1000, 'rare', '#2BE3A4', '#1FB5D9', '#4F7BFF'],
  ['sunset', '선셋', 1000, 'rare', '#FFB347', '#FF5A79', '#C04BFF'],
  ['ocean', '딥 오션', 1500, 'epic', '#00D2FF', '#1E88FF', '#3A47D5'],
  ['blossom', '벚꽃', 1500, 'epic', '#FFA8D2', '#FF7AB8', '#B48CFF'],
  ['gold', '골드', 3000, 'legend', '#FFE08A', '#FFB547', '#E07A2E'],
];

/**
 * The shape is separate from the key because two effects share one: 'star' and 'rainbow' both draw
 * stars. The rainbow flag has no column; the item list derives it by comparing the key, so
 * renaming that key would turn the colours off.
 */
const HIT_EFFECTS: readonly Row<[shape: DataOf['fx']['shape']]>[] = [
  ['basic', '기본', 0, 'common', 'circle'],
  ['star', '별빛', 500, 'rare', 'star'],
  ['heart', '하트', 500, 'rare', 'heart'],
  ['pixel', '픽셀', 700, 'epic', 'square'],
  ['petal', '꽃잎', 700, 'epic', 'petal'],
  ['rainbow', '무지개 별', 1500, 'legend', 'star'],
];

/**
 * Key and kind happen to be equal in these rows, but the kind has its own column so that it is
 * checked against the allowed values.
 */
const CELEBRATIONS: readonly Row<[kind: DataOf['cele']['kind']]>[] = [
  ['confetti', '컨페티', 0, 'common', 'confetti'],
  ['hearts', '하트비', 800, 'epic', 'hearts'],
  ['fireworks', '불꽃놀이', 800, 'epic', 'fireworks'],
  ['gold', '황금비', 1800, 'legend', 'gold'],
];

/** In the order in which the shop lists them. */
export const ITEMS: readonly ItemDef[] = [
  ...GROUNDS.map((row) => item('ground', row, { top: row[4], side: row[5], sky: row[6], deco: row[7] })),
  ...DECORATIONS.map((row) => item('garden', row, { art: row[0] }, { stack: true })),
  ...LAND.map((row) => item('land', row, { n: Number(row[0]) }, { desc: row[4], need: row[5] })),
  item('garden', TROPHY, { art: 'trophy' }, { stack: true, earned: '아무 게임에서나 랭킹 1위를 하면 받아요' }),
  item('facility', WATERPARK, { kind: 'waterpark' }, { desc: WATERPARK_DESC }),
  ...FARM.map((row) => item('farm', row, { n: Number(row[0]) }, { desc: row[4], need: row[5] })),
  ...CHARACTER,
  ...AVATARS.map((row) => item('avatar', row, { art: row[0] })),
  ...FRAMES.map((row) => item('frame', row, { cls: `fr-${row[0]}` }, { desc: row[4] })),
  ...NAMES.map((row) => item('name', row, { cls: `nm-${row[0]}` })),
  ...THEMES.map((row) => item('theme', row, { c1: row[4], c2: row[5], c3: row[6] })),
  ...HIT_EFFECTS.map((row) => item('fx', row, { shape: row[4], rainbow: row[0] === 'rainbow' })),
  ...CELEBRATIONS.map((row) => item('cele', row, { kind: row[4] })),
  ...SKINS,
];

// A Map, because ids also come from other players, and "constructor" must find nothing.
const BY_ID: ReadonlyMap<string | undefined, ItemDef> = new Map(ITEMS.map((row) => [row.id, row]));
/**
 * Accepts a missing id, so callers can pass an empty slot straight in; undefined is never a key of
 * the Map and finds nothing.
 */
export const itemById = (id?: string): ItemDef | undefined => BY_ID.get(id);

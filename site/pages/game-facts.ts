// What a guide page says about its game from the catalogue alone: the chips, and the rows of the difficulty table.

import { hasLevels, isVersus, levelsOf, rankRule } from '../../src/catalogue/index.ts';
import type { GameData } from '../../src/engine/data.ts';
import { LEVELS, lvLabel } from '../../src/engine/levels.ts';
import type { Edition } from '../edition.ts';
import type { Both, Text } from '../kit/text.ts';
import { shelfOf } from '../shelves.ts';

const DIFFICULTY: Both = ['난이도', 'Difficulty'];

/**
 * Gives two to four chips in a fixed order. The online and level chips are spread from an empty
 * array when they don't apply, so the list never holds an empty chip.
 */
export function chipsOf(edition: Edition, g: GameData): string[] {
  const online = onlineForm(g);
  return [
    edition.shelfLabel(shelfOf(g)),
    edition.say(opponents(g)),
    ...(online ? [edition.say(online)] : []),
    ...(hasLevels(g) ? [levelChip(edition, g)] : []),
  ];
}

/**
 * The order of the tests matters. A card game played alone has to leave at the first one, or it
 * would go on to the card line and claim three AI players.
 */
function opponents(g: GameData): Both {
  if (!isVersus(g)) return ['혼자 하기', 'Single player'];
  if (g.cat !== 'card') return ['AI 대결', 'Play the AI'];
  return g.team ? ['AI와 2:2 팀', '2 vs 2 with AI'] : ['AI 3명과 함께', 'With 3 AI players'];
}

/**
 * 'turn' is tested first because every other truthy value of `online` counts as real-time. `party`
 * is looked at only when `online` is not set, and without either the result is undefined. A party
 * of 2 to 4 gives "Online party (2–4 players)".
 */
function onlineForm({ online, party }: GameData): Both | undefined {
  if (online === 'turn') return ['온라인 대결 (차례대로)', 'Online play (turn-based)'];
  if (online) return ['온라인 실시간 대결', 'Real-time online play'];
  return party && [`온라인 여럿이 (${party.min}~${party.max}명)`, `Online party (${party.min}–${party.max} players)`];
}

const levelNames = ({ fromApp }: Edition, g: GameData): string =>
  levelsOf(g)
    .map(({ id }) => fromApp(lvLabel(g, id)))
    .join(' · ');

/** The title of a game's levels, if they set what everybody plays and not how strong the AI is. */
const settingOf = (g: GameData): string | undefined => (isVersus(g) && g.levelForAll ? g.levelTitle : undefined);

function levelChip(edition: Edition, g: GameData): string {
  // In Korean the first word of the title goes in front of the level names: a title '인원 선택' would
  // give the prefix '인원 '.
  const setting = settingOf(g);
  // The English names, such as "2 players", need no prefix.
  const prefix = setting && edition.lang === 'ko' ? `${setting.split(' ')[0]} ` : '';
  return prefix + levelNames(edition, g);
}

/** The rows that apply to the game. `levels` explains its levels in place of the catalogue's note. */
export function rankingRows(edition: Edition, g: GameData, levels?: Both): (readonly [Text, Text])[] {
  const { fromApp } = edition;
  const setting = settingOf(g);
  // Names from the shared `LEVELS`, not from the game's own levels; false unless the game is a
  // versus game with `aiPower`.
  const aiLevels = isVersus(g) && g.aiPower && LEVELS.map(({ name }) => fromApp(name)).join(' · ');
  // Values may be false or undefined here, which keeps every row and its condition in one place. A
  // setting's own title replaces the word for difficulty, so that row can stand beside the row of
  // AI levels without the same name.
  const rows: (readonly [Text, Text | false | undefined])[] = [
    [['이기는 조건', 'How to win'], isVersus(g) && fromApp(g.winRule)],
    [setting ? fromApp(setting) : DIFFICULTY, hasLevels(g) && levelNames(edition, g)],
    [DIFFICULTY, aiLevels],
    [['난이도 설명', 'About the difficulty levels'], levels ?? (g.levelNote && fromApp(g.levelNote))],
    [['랭킹 기준', 'Ranking'], rankingText(edition, g)],
    [['온라인', 'Online'], onlineText(edition, g)],
  ];
  // `flatMap` removes one level of nesting, so the pair sits in an outer array to come out whole.
  // An empty value gives an empty array, and its row disappears.
  return rows.flatMap(([name, value]) => (value ? [[name, value] as const] : []));
}

function rankingText({ fromApp, say }: Edition, g: GameData): Text {
  if (isVersus(g)) {
    return [
      '승률과 판수를 함께 반영한 순위 (그 기간 · 난이도에서 10판 이상 하면 랭킹에 올라요)',
      'Ranked by win rate and games played (you appear after 10+ games in that period and difficulty)',
    ];
  }
  // With rules per level, each rule is led by its level's name, as in "Easy: … · Hard: …".
  // Otherwise one rule covers the game.
  const rules = g.rankRuleLv
    ? levelsOf(g).map(({ id }) => `${fromApp(lvLabel(g, id))}: ${fromApp(rankRule(g, id))}`)
    : [fromApp(rankRule(g))];
  const devices = say([
    '휴대폰(터치)과 PC(키보드 · 마우스) 순위는 따로',
    'separate rankings for phone (touch) and PC (keyboard · mouse)',
  ]);
  return [...rules, devices].join(' · ');
}

function onlineText({ say }: Edition, g: GameData): Text | undefined {
  const form = onlineForm(g);
  // No form means no row. A game with `online` set needs no addition, so only party games reach
  // the remark about friendly games.
  if (!form || g.online) return form;
  return `${say(form)} · ${say(['친선 게임 (전적 · 랭킹 · 포인트 없음)', 'friendly games (no records, rankings or points)'])}`;
}

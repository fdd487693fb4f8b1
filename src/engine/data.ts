// The types of a game's `about.ts`: what the catalogue knows before the game's code is loaded. The server reads this
// data too, so no DOM types here.

import type { Level, LevelId, Unit } from '../base/terms.ts';
import type { MatchOptions } from '../net/wire.ts';
import type { IconName } from '../ui/icon-names.ts';

type Hex = `#${string}`;
type ByLevel<T> = Readonly<Partial<Record<LevelId, T>>>;

/** A choice on the game's sheet. Its value reaches the round as `E.opts[id]`. */
export interface GameOption {
  readonly id: string;
  readonly title: string;
  readonly def: string;
  readonly items: readonly (readonly [value: string, label: string])[];
  /** A note shown under the choice, by chosen value. */
  readonly note?: Readonly<Partial<Record<string, string>>>;
  /** Concerns play against the AI only. */
  readonly ai?: true;
  /** Also shapes online matches, through the game's `onlineOpt`. */
  readonly online?: true;
  /** Values that make an AI round an unrecorded practice, each with its label for the start button. */
  readonly prac?: Readonly<Partial<Record<string, string>>>;
}

/** Online rooms for several people. */
export interface PartyDef {
  readonly min: number;
  readonly max: number;
  readonly team?: true;
  readonly teamOnly?: true;
  /** Seats per team; 2 when absent. */
  readonly size?: number;
  /** Real-time; absent: by turns. */
  readonly rt?: true;
  /** The option that every player picks individually in the room. */
  readonly pick?: string;
  /** Room sizes offered; 2, 3 and 4 when absent. */
  readonly sizes?: readonly number[];
  readonly def?: number;
}

interface CommonData {
  /** 2 to 20 lower-case letters and digits. */
  readonly id: string;
  readonly name: string;
  readonly tagline: string;
  readonly cat: 'action' | 'puzzle' | 'card' | 'reflex';
  /** Three rows. */
  readonly howto: readonly (readonly [icon: IconName, text: string])[];
  /** Keyboard and mouse help: what to press, what it does. */
  readonly keys?: readonly (readonly [keys: string, action: string])[];
  /** The game's colours, always six digits: the engine appends an alpha. */
  readonly color: Hex;
  readonly c2: Hex;
  readonly c3: Hex;
  /** Canvas background; the page's when absent. */
  readonly bg?: Hex;
  readonly noTint?: true;
  readonly hudLabel?: string;
  /** The game writes the HUD's score text itself. */
  readonly hideScore?: true;
  /** The game writes the HUD's right slot itself; otherwise the slot shows the best record. */
  readonly customRight?: true;
  readonly hudBar?: true;
  /** The top of the playfield must stay in sight, so short banners show in the HUD too. */
  readonly bannersInHud?: true;
  /** Held keys repeat into `key`. */
  readonly keyRepeat?: true;
  readonly levelIds?: readonly Level[];
  readonly levelNames?: ByLevel<string>;
  readonly levelTitle?: string;
  readonly levelNote?: string;
  readonly defaultLevel?: Level;
  readonly options?: readonly GameOption[];
}

/** Played alone for a record. */
export interface ScoreData extends CommonData {
  readonly mode?: undefined;
  readonly online?: undefined;
  readonly party?: undefined;
  readonly onlineOpt?: undefined;
  /** Records, bests and boards are kept per level. */
  readonly levels?: true;
  /** The level to which a best record stored without a level belongs; "easy" when absent. */
  readonly levelLegacy?: Level;
  readonly lowerBetter?: true;
  readonly levelLower?: ByLevel<true>;
  readonly unit?: Unit;
  readonly levelUnit?: ByLevel<Unit>;
  readonly rankRule?: string;
  readonly rankRuleLv?: ByLevel<string>;
}

/** Played against an AI, a second player or people online; ends in win, draw or loss. */
export interface VersusData extends CommonData {
  readonly mode: 'versus';
  readonly noScore: true;
  readonly winRule: string;
  readonly draws?: boolean;
  readonly noP2?: true;
  readonly p2Label?: string;
  readonly p2Howto?: string;
  /** Names of the first and the second seat; "선" and "후" when absent. */
  readonly seatNames?: readonly [string, string];
  /** A team game, with an AI partner when played alone. */
  readonly team?: true;
  /** "turn": by turns, judged by the server, which also plays the ranked AI rounds; true: real-time. */
  readonly online?: 'turn' | true;
  readonly party?: PartyDef;
  /** The level sets what everybody plays (a board size, a number of players), not the AI's strength. */
  readonly levelForAll?: true;
  /** With `levelForAll`: the sheet offers the AI's strength as well. */
  readonly aiPower?: true;
  /** The options of an online match for the sheet's level and choices. The server accepts no others. */
  onlineOpt?(level: Level, opts: Readonly<Record<string, string>>): MatchOptions;
}
export type GameData = ScoreData | VersusData;

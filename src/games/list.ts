import type { GameData } from '../engine/data.ts';
import airhockey from './airhockey/about.ts';
import apple10 from './apple10/about.ts';
import backgammon from './backgammon/about.ts';
import blockpuzzle from './blockpuzzle/about.ts';
import blocks from './blocks/about.ts';
import breakout from './breakout/about.ts';
import bullets from './bullets/about.ts';
import checkers from './checkers/about.ts';
import chess from './chess/about.ts';
import circuit from './circuit/about.ts';
import colorfind from './colorfind/about.ts';
import connect4 from './connect4/about.ts';
import dodge from './dodge/about.ts';
import dots from './dots/about.ts';
import flappy from './flappy/about.ts';
import freecell from './freecell/about.ts';
import g2048 from './g2048/about.ts';
import go from './go/about.ts';
import gomoku from './gomoku/about.ts';
import hashi from './hashi/about.ts';
import hearts from './hearts/about.ts';
import hex from './hex/about.ts';
import janggi from './janggi/about.ts';
import klondike from './klondike/about.ts';
import lightup from './lightup/about.ts';
import math from './math/about.ts';
import memory from './memory/about.ts';
import mines from './mines/about.ts';
import nonogram from './nonogram/about.ts';
import numbers from './numbers/about.ts';
import pong from './pong/about.ts';
import racing from './racing/about.ts';
import reaction from './reaction/about.ts';
import reversi from './reversi/about.ts';
import rhythm from './rhythm/about.ts';
import shooter from './shooter/about.ts';
import simon from './simon/about.ts';
import slide from './slide/about.ts';
import snake from './snake/about.ts';
import spades from './spades/about.ts';
import spider from './spider/about.ts';
import splash from './splash/about.ts';
import stack from './stack/about.ts';
import sudoku from './sudoku/about.ts';
import tictactoe from './tictactoe/about.ts';
import watermelon from './watermelon/about.ts';
import whack from './whack/about.ts';
import yut from './yut/about.ts';

/** The order in which games are shown: action, versus, puzzles, cards, reflex. A new game is a folder and a word here. */
export const ABOUT: readonly GameData[] = [
  racing,
  shooter,
  bullets,
  stack,
  dodge,
  flappy,
  snake,
  breakout,
  splash,
  airhockey,
  pong,
  go,
  chess,
  janggi,
  checkers,
  backgammon,
  gomoku,
  reversi,
  connect4,
  tictactoe,
  yut,
  dots,
  hex,
  blockpuzzle,
  apple10,
  watermelon,
  blocks,
  g2048,
  slide,
  mines,
  sudoku,
  nonogram,
  hashi,
  circuit,
  lightup,
  math,
  memory,
  simon,
  klondike,
  spider,
  freecell,
  hearts,
  spades,
  rhythm,
  whack,
  colorfind,
  reaction,
  numbers,
];

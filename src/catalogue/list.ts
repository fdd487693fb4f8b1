import type { GameData } from '../engine/data.ts';
import airhockey from '../games/airhockey/about.ts';
import apple10 from '../games/apple10/about.ts';
import backgammon from '../games/backgammon/about.ts';
import blockpuzzle from '../games/blockpuzzle/about.ts';
import blocks from '../games/blocks/about.ts';
import breakout from '../games/breakout/about.ts';
import bullets from '../games/bullets/about.ts';
import checkers from '../games/checkers/about.ts';
import chess from '../games/chess/about.ts';
import circuit from '../games/circuit/about.ts';
import colorfind from '../games/colorfind/about.ts';
import connect4 from '../games/connect4/about.ts';
import dodge from '../games/dodge/about.ts';
import dots from '../games/dots/about.ts';
import flappy from '../games/flappy/about.ts';
import freecell from '../games/freecell/about.ts';
import g2048 from '../games/g2048/about.ts';
import go from '../games/go/about.ts';
import gomoku from '../games/gomoku/about.ts';
import hashi from '../games/hashi/about.ts';
import hearts from '../games/hearts/about.ts';
import hex from '../games/hex/about.ts';
import janggi from '../games/janggi/about.ts';
import klondike from '../games/klondike/about.ts';
import lightup from '../games/lightup/about.ts';
import math from '../games/math/about.ts';
import memory from '../games/memory/about.ts';
import mines from '../games/mines/about.ts';
import nonogram from '../games/nonogram/about.ts';
import numbers from '../games/numbers/about.ts';
import pong from '../games/pong/about.ts';
import racing from '../games/racing/about.ts';
import reaction from '../games/reaction/about.ts';
import reversi from '../games/reversi/about.ts';
import rhythm from '../games/rhythm/about.ts';
import shooter from '../games/shooter/about.ts';
import simon from '../games/simon/about.ts';
import slide from '../games/slide/about.ts';
import snake from '../games/snake/about.ts';
import spades from '../games/spades/about.ts';
import spider from '../games/spider/about.ts';
import splash from '../games/splash/about.ts';
import stack from '../games/stack/about.ts';
import sudoku from '../games/sudoku/about.ts';
import tictactoe from '../games/tictactoe/about.ts';
import watermelon from '../games/watermelon/about.ts';
import whack from '../games/whack/about.ts';
import yut from '../games/yut/about.ts';

/** All games in display order: action, versus, puzzles, cards, reflex. */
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

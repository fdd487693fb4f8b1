// The endpoints that read the rankings: the week's rules, the boards and a member's own ranks.

import * as v from 'valibot';
import type { BoardLevel } from '../../src/base/terms.ts';
import { isVersus } from '../../src/catalogue/index.ts';
import type { Place } from '../../src/net/routes.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { boardLevel, dev, digits, text } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import { isPaid, REWARDS } from './payout.ts';
import { ALL_TIME, findBoard, gamesOn, listOf, placeOn, WEEK, weekEnd } from './standings.ts';

export const ranking: Endpoints = {
  'GET /meta': {
    who: 'anyone',
    send: {},
    run: ({ now, settings }) => ({ ends: weekEnd(now), ticketFrom: settings.ticketFrom, rewards: REWARDS }),
  },

  'GET /board': {
    who: 'anyone',
    send: {
      game: text,
      lv: boardLevel,
      week: v.picklist(['cur', 'prev', 'all']),
      limit: v.pipe(digits, v.picklist([3, 5, 100])),
      dev: v.optional(dev, 't'),
    },
    run({ db, me, now, settings, sent }) {
      const ends = weekEnd(now);
      const week = { cur: ends, prev: ends - WEEK, all: ALL_TIME }[sent.week];
      const board = findBoard(sent.game, sent.lv, sent.dev ?? 't', settings.listedFrom, week) ?? refuse('game');
      const list = listOf(db, board, sent.limit, me?.account);
      const about = { ...list, week: sent.week, ends };
      if (!isVersus(board.game)) return { ...about, paid: false, dev: sent.dev };
      return {
        ...about,
        paid: isPaid(board),
        min: board.min,
        ...(me && !list.me && { progress: { n: gamesOn(db, board, me.account) } }),
      };
    },
  },

  'GET /mine': {
    who: 'members',
    send: { dev },
    run({ db, me, now, settings, sent }) {
      const week = weekEnd(now);
      const ranks: Record<string, Partial<Record<BoardLevel, Place>>> = {};
      const entered = db.all<{ game: string; lv: BoardLevel }>(
        "select game, lv from standings where account = ? and week = ? and dev in (?, '-')",
        me.account,
        week,
        sent.dev,
      );
      for (const { game, lv } of entered) {
        const board = findBoard(game, lv, sent.dev, settings.listedFrom, week);
        const place = board && placeOn(db, board, me.account);
        if (place?.rank) (ranks[game] ??= {})[lv] = place;
      }
      return { ranks };
    },
  },
};

import { E } from '../engine/e.ts';
import { InputDev } from '../engine/inputdev.ts';
import type { PuzzleRecords } from '../kits/puzzle/records.ts';
import { newRid, queueRecord } from './outbox.ts';
import { Ticket } from './ticket.ts';

/** Queues a daily puzzle's record the moment it is solved, so that closing the app before the result loses nothing. */
export const puzzleRecords: PuzzleRecords = {
  begin({ uid, gameId, level, tag }) {
    Ticket.bind(uid, gameId, level, tag);
  },

  queue({ uid, gameId, level, tag }, score, pz) {
    const at = Date.now();
    const rid = newRid();
    const claim = Ticket.claim(uid, gameId, level, tag);
    const kept = queueRecord(uid, {
      game: gameId,
      lv: level,
      score,
      dur: Math.max(1, Math.round(E.t)),
      rid,
      at,
      pz,
      tkv: 1,
      dev: InputDev.now(),
      ...(claim.tk && { tk: claim.tk }),
      ...(claim.wait && { tkWait: at }),
    });
    if (!kept) return null; // the round keeps its ticket, and its record is sent directly
    Ticket.attach(claim, rid);
    return { rid, at };
  },
};

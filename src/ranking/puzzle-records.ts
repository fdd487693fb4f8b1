import { E } from '../engine/e.ts';
import { InputDev } from '../engine/inputdev.ts';
import type { PuzzleRecords } from '../kits/puzzle/records.ts';
import { newRid, queueRecord } from './outbox.ts';
import { Ticket } from './ticket.ts';

/** The records of the day's puzzles: queued while the game still runs, so that not even closing the app loses one. */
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
    if (!kept) return null; // the ticket stays with the round, which is sent at once
    Ticket.attach(claim, rid);
    return { rid, at };
  },
};

import type { Level } from '../base/terms.ts';
import type { GameDef } from '../engine/game.ts';
import type { MatchOptions } from '../net/wire.ts';
import { toast } from '../ui/toast.ts';

/** Whom to meet: anybody, somebody in a room of one's own, the host of a room, the server's AI in a ranked match. */
export type MatchMode = (
  | { readonly quick: true }
  | { readonly make: true; readonly pw: string | null }
  | { readonly join: string; readonly pw: string | null }
  | { readonly ai: Level }
) & { readonly stake?: number; readonly opt?: MatchOptions };

/** Waits for the match on a sheet of its own, then enters it. */
export function openMatching(g: GameDef, _mode: MatchMode): void {
  toast(`${g.name}: 온라인 대결은 아직 준비 중이에요`);
}

/** Says why a ranked AI match cannot open, and offers a practice round. */
export function practiceInstead(_g: GameDef, msg: string): void {
  toast(msg);
}

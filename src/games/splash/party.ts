// The splash battle as the server runs it in a party room.

import type { RealtimePartyRules } from '../../kits/party/rules.ts';
import { TEAM_SIZE } from './heroes.ts';
import { applyInput, eventsFor, newOnline, setInput, snapshot, view } from './messages.ts';
import { TIME } from './rules.ts';
import { step, winnerOf } from './step.ts';

export const splash: RealtimePartyRules = {
  time: TIME,
  start(picks) {
    const state = newOnline(picks);
    const { units } = state;
    return {
      input: (seat, fields) => setInput(state, units[seat], fields),
      setAi(seat, on) {
        units[seat].ai = on;
        if (on) state.inputs.delete(seat); // or the unit would act on old input when its player is back
      },
      step(dt) {
        if (state.cd > 0) state.cd -= dt;
        else state.over = step(state, dt, (unit) => applyInput(state, unit, dt));
      },
      get over() {
        if (!state.over) return null;
        const team = winnerOf(state);
        return { winner: team === -1 ? -1 : team * TEAM_SIZE };
      },
      view: (seat) => view(state, units[seat].team),
      takeSnapshots() {
        const events = state.ev.splice(0);
        const byTeam = ([0, 1] as const).map((team) => ({ ...snapshot(state, team), ev: eventsFor(events, team) }));
        return units.map(({ team }) => byTeam[team]);
      },
    };
  },
};

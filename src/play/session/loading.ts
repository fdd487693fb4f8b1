import { Auth } from '../../account/auth.ts';
import { loadGame } from '../../catalogue/load.ts';
import { toast } from '../../ui/toast.ts';
import { state } from './state.ts';

/** A download that takes longer than this shows a toast. */
const SLOW_MS = 400;

/** Runs `fn` once the game's code has loaded, unless another game was requested or the account changed meanwhile. */
export function whenLoaded(id: string, fn: () => void): void {
  const asked = ++state.wantSeq;
  const uid = Auth.user?.id;
  const notify = (message: string, ms: number) => asked === state.wantSeq && toast(message, ms);
  const slow = setTimeout(notify, SLOW_MS, '게임을 불러오는 중…', 1500);
  loadGame(id)
    .finally(() => clearTimeout(slow))
    .then(
      () => asked === state.wantSeq && uid === Auth.user?.id && fn(),
      () => notify('게임을 불러오지 못했어요. 인터넷 연결을 확인해 주세요', 2600),
    );
}

import { badChat } from '../../../src/account/word-filter.ts';
import type { ChatLine } from '../../../src/base/terms.ts';
import { rateLimit } from '../../base/rate-limit.ts';
import type { Player } from './player.ts';

const LINES_PER_SECOND = 1;
/** A stalled connection delivers at once what was written over several seconds. */
const MAX_BURST = 3;
const LINK = /https?:|www\.|\S@\S|\.(com|net|org|kr|io|me|gg|xyz|app|link)\b/i;
const limits = new WeakMap<Player, () => boolean>();

/** Relays a line to `people`, the sender included, or tells the sender why it is refused. */
export function chat(
  from: Player,
  { q, x }: Pick<ChatLine, 'q' | 'x'>,
  people: readonly (Player | null)[],
  nick = from.nick,
): void {
  if (!people.length || (q === undefined && x === undefined)) return;
  const isTooFast = limits.get(from) ?? rateLimit(LINES_PER_SECOND, MAX_BURST);
  limits.set(from, isTooFast);
  const m = refusalOf(x) ?? (isTooFast() ? TOO_FAST : null);
  if (m) {
    from.send({ t: 'chatno', m });
    return;
  }
  const line = q === undefined ? { x } : { q };
  for (const player of people) player?.send({ t: 'chat', nick, ...(player === from && { me: true }), ...line });
}

const TOO_FAST = '너무 빨라요. 잠깐 뒤에 보내 주세요';
function refusalOf(text = ''): string | null {
  if (badChat(text)) return '보낼 수 없는 말이 들어 있어요';
  const hasNumber = /\d{8}/.test(text.replace(/[\s.-]/g, ''));
  return LINK.test(text) || hasNumber ? '링크 · 연락처는 보낼 수 없어요' : null;
}

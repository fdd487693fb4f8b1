import { tooFewPoints } from '../../wallet/points.ts';
import type { Player } from './player.ts';

// The texts of `err` messages. The English edition looks them up verbatim: keep them exact.

export const TEXT = {
  bad: '잘못된 요청이에요.',
  slow: '요청이 너무 많아요. 잠시 뒤에 다시 시도해 주세요.',
  broken: '서버에 문제가 생겼어요. 잠시 뒤에 다시 시도해 주세요.',
  game: '알 수 없는 게임이에요',
  login: '다시 로그인해 주세요.',
  version: '새 버전이 나왔어요. 앱은 홈 화면 안내로 업데이트하고, 웹은 새로 고침해 주세요',
  members: '랭킹 AI 대결은 로그인한 계정에서 할 수 있어요',
  digits: '비밀번호는 숫자 4자리예요',
  password: '비밀번호가 일치하지 않아요.',
  closed: '이미 시작했거나 닫힌 방이에요',
  expired: '오래 기다려서 방을 닫았어요. 다시 만들어 주세요',
  hostGone: '방장이 돌아오지 않았어요',
  full: '방이 꽉 찼어요',
  rooms: '지금은 방이 너무 많아요. 빠른 매칭을 이용해 주세요',
  points: tooFewPoints,
  theirPoints: '상대의 포인트가 모자라요',
  rival: (n: number) => `같은 상대와는 하루 ${n}판까지 포인트를 걸 수 있어요. 포인트 없이 하거나 다른 상대와 해 주세요`,
} as const;

/** On an `err` the client stops waiting for an opponent and leaves a party room's sheet. */
export const sendError = (player: Player, m: string): void => player.send({ t: 'err', m });

export const isPassword = (pw: string | null): boolean => pw === null || /^\d{4}$/.test(pw);

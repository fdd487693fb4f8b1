import { FARM } from '../../src/garden/farm/rules.ts';
import type { Refusal } from '../../src/net/routes.ts';

/** How many invite links a garden may have at once. */
export const MAX_LIVE_INVITES = 20;

// Every refusal of the API by its error code. The English edition looks `m` up verbatim: keep the texts exact.
const REFUSALS = {
  bad: [400, '잘못된 요청이에요.'],
  missing: [404, '잘못된 요청이에요.'],
  origin: [403, '허용되지 않은 출처예요.'],
  login: [401, '다시 로그인해 주세요.'],
  admin: [403, '관리자만 볼 수 있어요.'],
  broken: [500, '서버에 문제가 생겼어요. 잠시 뒤에 다시 시도해 주세요.'],
  busy: [503, '서버에 문제가 생겼어요. 잠시 뒤에 다시 시도해 주세요.'],
  slow: [429, '요청이 너무 많아요. 잠시 뒤에 다시 시도해 주세요.'],
  locked: [429, '이 계정에 틀린 로그인이 많아 잠시 막아 두었어요. 10분 뒤에 다시 시도해 주세요.'],
  game: [400, '알 수 없는 게임이에요'],
  solved: [400, '이 날의 오늘의 문제는 이미 기록했어요 (처음 푼 기록만 랭킹에 올라가요)'],
  ticket: [400, '인터넷에 연결되지 않은 채 시작한 판은 랭킹 · 포인트에 반영되지 않아요 (내 기록에는 남아요)'],
  rid: [400, '구매 번호가 올바르지 않아요.'],
  not_for_sale: [400, '살 수 없는 아이템이에요.'],
  owned: [400, '이미 가지고 있어요.'],
  need: [400, '앞 단계 넓히기를 먼저 해 주세요.'],
  conflict: [409, '다른 기기에서 정원이 바뀌었어요'],
  size: [409, '정원 크기가 맞지 않아요'],
  items: [400, '가지고 있지 않은 아이템이 있어요'],
  private: [400, '정원이 나만 보기로 되어 있어요. 공개 범위를 바꾼 뒤 초대할 수 있어요'],
  invite_cap: [
    400,
    `초대 링크는 ${MAX_LIVE_INVITES}개까지 만들 수 있어요. 예전 링크를 모두 취소한 뒤 다시 만들어 주세요`,
  ],
  invite_gone: [404, '초대 링크가 만료됐거나 취소됐어요'],
  planted: [400, '이미 다른 작물이 자라고 있는 칸이에요.'],
  day_cap: [400, `오늘은 더 팔 수 없어요 (하루 ${FARM.dayCap}P까지 · 내일 다시)`],
  ref_form: [400, '초대 코드는 7자리예요 (영문 대문자 · 숫자)'],
  ref_unknown: [400, '없는 초대 코드예요. 다시 확인해 주세요'],
  ref_own: [400, '내 초대 코드는 넣을 수 없어요'],
  ref_mutual: [400, '내가 초대한 친구의 코드는 넣을 수 없어요'],
  ref_late: [400, '가입하고 7일 안에 한 번만 넣을 수 있어요'],
  nick: [400, '이미 사용 중인 닉네임이에요.', 'nick'],
  email: [400, '이미 가입된 이메일이에요.', 'email'],
  no_user: [400, '가입되지 않은 이메일이에요.', 'email'],
  // Not a 401, which would make the client sign out.
  password: [400, '비밀번호가 일치하지 않아요.', 'password'],
} as const satisfies Record<string, readonly [status: number, m: string, field?: string]>;

export class Refused extends Error {
  readonly status: number;
  readonly body: Refusal;
  constructor(status: number, body: Refusal) {
    super(body.m);
    this.status = status;
    this.body = body;
  }
}

/** `data` adds fields to the body. */
export function refusal(error: keyof typeof REFUSALS, data?: object): Refused {
  const [status, m, field] = REFUSALS[error];
  return new Refused(status, { ...data, error, m, field });
}
export function refuse(error: keyof typeof REFUSALS, data?: object): never {
  throw refusal(error, data);
}
/** Throws a refusal on the form input `field`, unless the validation message `m` is empty. */
export function refuseInput(field: string, m: string): void {
  if (m) throw new Refused(400, { error: 'input', m, field });
}

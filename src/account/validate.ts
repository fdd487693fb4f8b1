import { STAND_INS } from '../base/tr.ts';
import { badNick } from './word-filter.ts';

/** Input rules that client and server share. Each returns the message to show, or '' for valid input. */
export const validate = {
  nick(text: string): string {
    const nick = text.trim();
    if (nick.length < 2 || nick.length > 12) return '닉네임은 2~12자로 입력해 주세요.';
    if (!/^[가-힣A-Za-z0-9_]+$/.test(nick)) return '한글, 영문, 숫자, 밑줄(_)만 쓸 수 있어요.';
    return badNick(nick) || STAND_INS.includes(nick) ? '쓸 수 없는 닉네임이에요.' : '';
  },
  email: (text: string): string =>
    /^[^\s@]+@[^\s@][^\s@.]*\.[^\s@]{2,}$/.test(text.trim()) ? '' : '올바른 이메일 형식이 아니에요.',
  password(text: string): string {
    if (text.length < 8) return '비밀번호는 8자 이상이어야 해요.';
    if (text.length > 72) return '비밀번호는 72자 이하로 입력해 주세요.';
    return /[A-Za-z]/.test(text) && /\d/.test(text) ? '' : '영문과 숫자를 모두 포함해 주세요.';
  },
};

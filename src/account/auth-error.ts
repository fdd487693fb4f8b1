import { ApiError } from '../net/api.ts';

const INPUTS = ['nick', 'email', 'password', 'newPassword'] as const;
/** The input that a message belongs to, or the form as a whole. */
export type AuthField = (typeof INPUTS)[number] | 'form';

/** What keeps an account operation from being done, in words for the player. */
export class AuthError extends Error {
  override readonly name = 'AuthError';
  readonly field: AuthField;
  constructor(field: AuthField, message: string) {
    super(message);
    this.field = field;
  }
}

/** The server's refusal at the input that it names. Any other error stays what it is. */
export const toAuthErr = (error: unknown): unknown =>
  error instanceof ApiError
    ? new AuthError(INPUTS.find((field) => field === error.field) ?? 'form', error.message)
    : error;

/** `message`: what `validate` found, '' for nothing. */
export function check(field: AuthField, message: string): void {
  if (message) throw new AuthError(field, message);
}

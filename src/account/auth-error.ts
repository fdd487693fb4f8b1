import { ApiError } from '../net/api.ts';

const INPUTS = ['nick', 'email', 'password', 'newPassword'] as const;
/** The input that a message belongs to, or the form as a whole. */
type AuthField = (typeof INPUTS)[number] | 'form';

/** Why an account operation failed, with a message for the player. */
export class AuthError extends Error {
  override readonly name = 'AuthError';
  readonly field: AuthField;
  constructor(field: AuthField, message: string) {
    super(message);
    this.field = field;
  }
}

/** Turns an `ApiError` into an `AuthError` on the input that it names. Other errors pass unchanged. */
export const toAuthErr = (error: unknown): unknown =>
  error instanceof ApiError
    ? new AuthError(INPUTS.find((field) => field === error.field) ?? 'form', error.message)
    : error;

/** Throws if `message`, a result of `validate`, is not empty. */
export function check(field: AuthField, message: string): void {
  if (message) throw new AuthError(field, message);
}

import { text } from '@core/i18n/text'

/** Minimum length of a password. The login checks it too: a higher one locks out all users whose password is shorter. */
const MIN_LENGTH = 12

/** Returns the rule for the length as a sentence. */
export const lengthRule = () => text('wallet.pass_length', { minLength: MIN_LENGTH })

export interface PasswordCheck {
  /** Whether the password can be used. An empty entry is not valid, but no error either. */
  readonly valid: boolean
  readonly error: string | undefined
  /** Whether only the confirmation is wrong. */
  readonly differs: boolean
}

/** Checks a new password. Without a `confirmation` the password is typed once. With an `account` it must not be the name of that account. */
export function checkPassword(password: string, confirmation?: string, account?: string): PasswordCheck {
  const isName = password !== '' && password === account
  const differs = !isName && Boolean(confirmation) && confirmation !== password
  const isShort = password !== '' && password.length < MIN_LENGTH
  const error =
    (isName && text('wallet_createErrMsg7')) ||
    (differs && text('wallet_createErrMsg5')) ||
    (isShort && lengthRule()) ||
    undefined
  return { valid: !error && password !== '' && confirmation !== '', error, differs }
}

import { useText } from '@core/i18n/useText'
import { checkPassword } from './checkPassword'
import { PasswordField } from './PasswordField'
import { StrengthMeter } from './StrengthMeter'

/** A new password as typed. `checkPassword` tells whether it can be used. */
export interface NewPassword {
  readonly password: string
  readonly confirmation: string
}
export const noPassword: NewPassword = { password: '', confirmation: '' }

interface PasswordInputProps {
  value: NewPassword
  onValue(value: NewPassword): void
  /** The account that gets the password, whose strength matters: anyone can try it. */
  account?: string | undefined
  /** What the password is for. */
  use?: string | undefined
}

/** A new password, typed twice. Two rows of a `form`. */
export function PasswordInput({ value, onValue, account, use }: PasswordInputProps) {
  const text = useText()
  const { password, confirmation } = value
  const { error, differs } = checkPassword(password, confirmation, account)
  return (
    <>
      <PasswordField
        label={text('wallet_newPassword')}
        {...(!account && { placeholder: text('wallet_password_ph') })}
        autoComplete="new-password"
        value={password}
        onValue={typed => onValue({ ...value, password: typed })}
        error={differs ? undefined : error}
        hint={(differs || !error) && (account ? <StrengthMeter password={password} /> : use)}
      />
      <PasswordField
        label={text('wallet_confirmPassword')}
        placeholder={text('wallet_confirmPassword_ph')}
        autoComplete="new-password"
        value={confirmation}
        onValue={typed => onValue({ ...value, confirmation: typed })}
        error={differs ? error : undefined}
      />
    </>
  )
}

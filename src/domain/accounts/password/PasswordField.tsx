import { useText } from '@core/i18n/useText'
import { Field } from '@ui/fields/Field'
import { LockKeyhole } from 'lucide-react'
import type { ComponentProps } from 'react'

interface PasswordFieldProps extends Partial<ComponentProps<typeof Field>> {
  value: string
  onValue(password: string): void
}

/** A field for a password. */
export function PasswordField(props: PasswordFieldProps) {
  const text = useText()
  return (
    <Field
      label={text('wallet.account_password')}
      icon={<LockKeyhole className="icon" />}
      placeholder={text('wallet.account_password')}
      required
      keepsLine
      {...props}
      type="password"
    />
  )
}

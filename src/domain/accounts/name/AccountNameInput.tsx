import { useText } from '@core/i18n/useText'
import { Field } from '@ui/fields/Field'
import { UserRound } from 'lucide-react'
import type { ComponentProps } from 'react'
import { readName } from './nameRules'

interface AccountNameInputProps extends Partial<ComponentProps<typeof Field>> {
  value: string
  /** The name in small letters, without what no name has. */
  onValue(name: string): void
}

/** The name of an account of one's own, present or future. What is wrong with it tells `nameError` or `useNewName`. */
export function AccountNameInput({ onValue, ...rest }: AccountNameInputProps) {
  const text = useText()
  return (
    <Field
      label={text('wallet_accountName')}
      icon={<UserRound className="icon" />}
      placeholder={text('wallet_accountName')}
      autoCapitalize="none"
      autoCorrect="off"
      spellCheck={false}
      required
      keepsLine
      {...rest}
      onValue={typed => onValue(readName(typed))}
    />
  )
}

import { useText } from '@core/i18n/useText'
import { Field } from '@ui/fields/Field'
import { UserRound } from 'lucide-react'
import type { ComponentProps } from 'react'
import { passwordNameRules, readName } from './nameRules'

interface AccountNameInputProps extends Partial<ComponentProps<typeof Field>> {
  value: string
  /** Called with the name in lower case, without characters that names cannot have. */
  onValue(name: string): void
}

/** A field for the user's own account name, old or new. The caller gets its error from `nameError` or `useNewName`. */
export function AccountNameInput({ onValue, hint, ...rest }: AccountNameInputProps) {
  const text = useText()
  // Narrow phones show some twenty letters in the field.
  const isLong = rest.value.length > passwordNameRules.longest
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
      hint={
        isLong ? (
          <>
            <div>{rest.value}</div>
            {hint}
          </>
        ) : (
          hint
        )
      }
      {...rest}
      onValue={typed => onValue(readName(typed))}
    />
  )
}

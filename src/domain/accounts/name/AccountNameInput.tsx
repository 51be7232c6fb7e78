import { useText } from '@core/i18n/useText'
import { Field } from '@ui/fields/Field'
import { UserRound } from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import { hasOtherLetters, passwordNameRules, readName } from './nameRules'

interface AccountNameInputProps extends Partial<ComponentProps<typeof Field>> {
  value: string
  /** Called with the name in lower case, without characters that names cannot have. */
  onValue(name: string): void
}

/** A field for the user's own account name, old or new. The caller gets its error from `nameError` or `useNewName`. */
export function AccountNameInput({ onValue, hint: ownHint, ...rest }: AccountNameInputProps) {
  const text = useText()
  // Whether letters of the last entry have vanished, such as those of a name in Chinese.
  const [hasOthers, setOthers] = useState(false)
  const hint = hasOthers ? text('account.name_input.dashes') : ownHint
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
      onValue={typed => {
        setOthers(hasOtherLetters(typed))
        onValue(readName(typed))
      }}
    />
  )
}

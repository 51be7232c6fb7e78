import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { ChainAccount } from '@chainlib/chain/objects'
import { useText } from '@core/i18n/useText'
import { AccountImage } from '@ui/AccountImage'
import { Field } from '@ui/fields/Field'
import styles from './AccountSelectInput.module.css'
import type { NamedAccount } from './useNamedAccount'

interface AccountSelectInputProps {
  value: NamedAccount
  label: string
  placeholder?: string
  error?: string | undefined
  disabled?: boolean
  autoFocus?: boolean
  /** `party`: with the account's picture, in `Parties`. */
  look?: 'party'
}

/** A field for an account. Shows which account the text names. */
export function AccountSelectInput({ value, error, disabled, look, ...rest }: AccountSelectInputProps) {
  const text = useText()
  const account = value.account ?? undefined
  const status = ChainStore.getAccountMemberStatus(account)
  const isUnknown = value.text !== '' && value.account === null
  return (
    <Field
      look={look}
      icon={
        look && (
          <span className={styles['picture']}>
            <AccountImage account={account?.name} />
          </span>
        )
      }
      aside={
        account && (
          <>
            {status && <span className="words">{text(`transfer_member_${status}`)}</span>}{' '}
            {otherName(account, value.text)}
          </>
        )
      }
      autoCapitalize="none"
      autoCorrect="off"
      spellCheck={false}
      {...rest}
      value={value.text}
      onValue={disabled ? undefined : value.setText}
      error={error ?? (isUnknown ? text('account.no_such_user') : undefined)}
    />
  )
}

/** Returns the account's id if the text is its name, else its name. */
function otherName({ id, name }: ChainAccount, text: string): string {
  return text === name ? id.replace('1.2.', '#') : name
}

import { FieldFrame } from '@ui/fields/FieldFrame'
import { Select } from '@ui/fields/Select'
import { useId } from 'react'
import { useText } from './text'

interface RegistrarSelectProps {
  accounts: readonly string[]
  chosen: string | undefined
  onChoose(account: string): void
  error?: string | undefined
}

/** A choice of the account that pays for the new one. */
export function RegistrarSelect({ accounts, chosen = '', onChoose, error }: RegistrarSelectProps) {
  const text = useText()
  const id = useId()
  const label = text('wallet_selectAccount')
  const none = { value: '', label: text('wallet_selectAccount_ph') }
  const rows = accounts.map(account => ({ value: account, label: account }))
  return (
    <FieldFrame id={id} label={label} error={error}>
      <Select
        wide
        required
        label={label}
        options={chosen ? rows : [none, ...rows]}
        value={chosen}
        onChoose={account => account && onChoose(account)}
      />
    </FieldFrame>
  )
}

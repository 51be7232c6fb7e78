import { LongField } from '@ui/fields/LongField'
import type { ComponentProps } from 'react'
import { addressError } from './addressError'

interface AddressFieldProps extends ComponentProps<typeof LongField> {
  onValue(address: string): void
}

/** An address outside the chain. Web pages break long ones with characters that do not show, and a copy takes them along. */
export function AddressField({ value, onValue, error, ...rest }: AddressFieldProps) {
  return (
    <LongField
      autoCapitalize="none"
      {...rest}
      value={value}
      onValue={typed => onValue(typed.replace(/[\r\n\p{DI}]/gu, ''))}
      error={addressError(value) ?? error}
      keepsLine
    />
  )
}

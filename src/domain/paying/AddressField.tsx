import { visibleText } from '@core/visibleText'
import { LongField } from '@ui/fields/LongField'
import type { ComponentProps } from 'react'
import { addressError } from './addressError'

interface AddressFieldProps extends ComponentProps<typeof LongField> {
  onValue(address: string): void
}

/** An address outside the chain. */
export function AddressField({ value, onValue, error, ...rest }: AddressFieldProps) {
  return (
    <LongField
      autoCapitalize="none"
      {...rest}
      value={value}
      onValue={typed => onValue(visibleText(typed).replace(/[\r\n]/g, ''))}
      error={addressError(value) ?? error}
      keepsLine
    />
  )
}

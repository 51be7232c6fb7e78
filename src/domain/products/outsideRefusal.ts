import type { PlainKey } from '@core/i18n/keys'
import type { flash } from '@core/i18n/texts/flash'
import { readAmount } from '@domain/money/readAmount'
import Big from 'big.js'

interface Refusal {
  readonly field: 'amount' | 'address'
  readonly key: PlainKey<[typeof flash]>
}

interface Limits {
  readonly balance: string | number | undefined
  readonly least: string | number
}

/** Returns why a withdrawal to an outside address cannot be sent. The least amount follows the text of "error1". */
export function outsideRefusal(typed: string, address: string, { balance, least }: Limits): Refusal | undefined {
  const plain = readAmount(typed)
  const amount = plain === undefined ? undefined : new Big(plain)
  if (amount ? amount.eq(0) || amount.lt(least) : Number(typed) <= 0)
    return { field: 'amount', key: 'webapp.account.flash.error1' }
  if (balance !== undefined && amount?.gt(balance)) return { field: 'amount', key: 'webapp.account.flash.error3' }
  if (!address) return { field: 'address', key: 'webapp.account.flash.error2' }
  if (!/^\d+(\.\d{1,5})?$/.test(plain ?? '')) return { field: 'amount', key: 'webapp.account.flash.error4' }
  return undefined
}

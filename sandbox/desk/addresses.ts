import { type AddressForm, assets, base58 } from '../assets.ts'
import { hash } from '../chain/signatures.ts'
import { coinOf } from '../services/gateway/tradePairs.ts'

const forms = new Map<string, AddressForm | undefined>([
  ...assets.map(({ symbol, address }) => [coinOf(symbol), address] as const),
  // Only the partner has this coin.
  ['QC', ['Q', base58, 33]],
])

export function isAddress(coin: string, text: string): boolean {
  const [start, alphabet, length] = forms.get(coin) ?? []
  return start !== undefined && new RegExp(`^${start}[${alphabet}]{${length}}$`).test(text)
}

/** The same address for the same coin and owner. */
export function addressOf(coin: string, owner: string): string {
  const [start, alphabet, length] = forms.get(coin) ?? []
  if (start === undefined || alphabet === undefined) throw new Error(`there are no addresses for ${coin}`)
  const digits = hash('sha512', `${coin} ${owner}`).subarray(0, length)
  return start + [...digits].map(digit => alphabet[digit % alphabet.length]).join('')
}

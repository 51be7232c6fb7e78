import { hash } from '../chain/signatures.ts'

const hex = '0123456789abcdef'
const base32 = '023456789acdefghjklmnpqrstuvwxyz'
const base58 = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'

/** How addresses of a coin are written: a fixed start, then characters of an alphabet. */
const forms = new Map<string, readonly [start: string, alphabet: string, length: number]>([
  ['BTC', ['1', base58, 33]],
  ['BCH', ['q', base32, 41]],
  ['ETH', ['0x', hex, 40]],
  // Some addresses are valid for two coins.
  ['ETC', ['0x', hex, 40]],
  ['LTC', ['L', base58, 33]],
  ['USDT', ['T', base58, 33]],
  ['ZTK', ['zt', base32, 38]],
  ['ZDV', ['zd', base32, 38]],
  ['RMC', ['R', base58, 33]],
  ['HARBORGOLD', ['H', base58, 33]],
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

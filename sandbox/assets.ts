/** How addresses outside the chain are written: a fixed start, then characters of an alphabet. */
export type AddressForm = readonly [start: string, alphabet: string, length: number]

const hex = '0123456789abcdef'
const base32 = '023456789acdefghjklmnpqrstuvwxyz'
export const base58 = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'

/** The terms on which the gateway takes a coin in and pays it out. Amounts are in whole coins. */
export interface GatewayTerms {
  readonly id: number
  readonly minimumIn: number
  readonly minimumOut: number
  /** An amount, unless it `isShare` of the paid amount. */
  readonly fee: number
  readonly isShare?: true
  readonly closed?: 'in' | 'out' | 'both'
}

export interface SeedAsset {
  readonly id: string
  readonly symbol: string
  readonly precision: number
  /** The worth of one unit in the core asset. Without it, the asset cannot pay fees and has no market. */
  readonly worth?: number
  /** Amount of the core asset in its fee pool. */
  readonly pool?: number
  /** Its feed price, for an asset that is borrowed against the core asset. */
  readonly peggedAt?: number
  /** What its issuer keeps of each trade that brings it, in hundredths of a percent. */
  readonly marketFee?: number
  /** Borrowed against the same amount of the core asset. */
  readonly isPrediction?: true
  /** Has no market in `ZORB.USDT`. */
  readonly isUntraded?: true
  readonly about?: string
  /** Of the coin outside the chain. */
  readonly address?: AddressForm
  readonly gateway?: GatewayTerms
}

/** Every asset with all that the sandbox's chain, markets and gateway know of it. */
export const assets: readonly SeedAsset[] = [
  {
    id: '1.3.0',
    symbol: 'BTS',
    precision: 5,
    worth: 1,
    gateway: { id: 11, minimumIn: 1, minimumOut: 5, fee: 1 },
  },
  { id: '1.3.113', symbol: 'CNY', precision: 4, worth: 17, pool: 60_000, peggedAt: 17 },
  {
    id: '1.3.4344',
    symbol: 'ZORB.USDT',
    precision: 6,
    worth: 118.9,
    pool: 40_000,
    isUntraded: true,
    address: ['T', base58, 33],
    gateway: { id: 7, minimumIn: 10, minimumOut: 20, fee: 5 },
  },
  {
    id: '1.3.4346',
    symbol: 'ZORB.ZTK',
    precision: 5,
    worth: 25.5,
    pool: 25_000,
    address: ['zt', base32, 38],
    gateway: { id: 15, minimumIn: 50, minimumOut: 100, fee: 0.002, isShare: true },
  },
  { id: '1.3.4347', symbol: 'ZORB.ZTK1', precision: 5, worth: 25.5, pool: 2_000 },
  { id: '1.3.4348', symbol: 'ZORB.ZTK2', precision: 5, worth: 25.5, pool: 2_000 },
  {
    id: '1.3.4354',
    symbol: 'ZORB.ZDV',
    precision: 4,
    worth: 226,
    pool: 1_000_000,
    address: ['zd', base32, 38],
    gateway: { id: 20, minimumIn: 10, minimumOut: 20, fee: 1, closed: 'out' },
  },
  {
    id: '1.3.4360',
    symbol: 'ZORB.BTC',
    precision: 8,
    worth: 11_215_000,
    pool: 10_000,
    address: ['1', base58, 33],
    gateway: { id: 13, minimumIn: 0.001, minimumOut: 0.01, fee: 0.0005 },
  },
  {
    id: '1.3.4361',
    symbol: 'ZORB.ETH',
    precision: 8,
    worth: 390_500,
    pool: 10_000,
    address: ['0x', hex, 40],
    gateway: { id: 14, minimumIn: 0.01, minimumOut: 0.05, fee: 0.01 },
  },
  {
    id: '1.3.4362',
    symbol: 'ZORB.BCH',
    precision: 8,
    worth: 55_400,
    pool: 10_000,
    address: ['q', base32, 41],
    gateway: { id: 17, minimumIn: 0.01, minimumOut: 0.05, fee: 0.001, closed: 'in' },
  },
  {
    id: '1.3.4363',
    symbol: 'ZORB.ETC',
    precision: 8,
    worth: 2_900,
    pool: 10_000,
    // Some addresses are valid for two coins.
    address: ['0x', hex, 40],
    gateway: { id: 16, minimumIn: 0.5, minimumOut: 1, fee: 0.1, closed: 'out' },
  },
  {
    id: '1.3.4365',
    symbol: 'ZORB.LTC',
    precision: 8,
    worth: 12_297,
    pool: 10_000,
    marketFee: 20,
    address: ['L', base58, 33],
    gateway: { id: 19, minimumIn: 0.1, minimumOut: 0.2, fee: 0.01 },
  },
  { id: '1.3.5386', symbol: 'ZORB.RMC', precision: 6, worth: 640, pool: 10_000, address: ['R', base58, 33] },
  {
    id: '1.3.4371',
    symbol: 'SHALLOWPOOL',
    precision: 5,
    worth: 2,
    pool: 0.00001,
    about: 'Its fee pool is all but empty.',
    gateway: { id: 21, minimumIn: 1, minimumOut: 1, fee: 0, closed: 'both' },
  },
  { id: '1.3.4372', symbol: 'NORATE', precision: 5, about: 'Pays no fees.' },
  {
    id: '1.3.4380',
    symbol: 'HARBORGOLD',
    precision: 8,
    worth: 323_218,
    pool: 500,
    address: ['H', base58, 33],
    gateway: { id: 18, minimumIn: 0.01, minimumOut: 0.02, fee: 0.005 },
  },
  { id: '1.3.4381', symbol: 'TIDETICKET', precision: 0, worth: 480, pool: 1_000, about: 'Sold in whole units only.' },
  {
    id: '1.3.4382',
    symbol: 'HARBORICE',
    precision: 5,
    worth: 0.35,
    isPrediction: true,
    about: 'The harbour freezes over before 2030.',
  },
  {
    id: '1.3.4390',
    symbol: 'KVQ',
    precision: 4,
    worth: 17,
    pool: 5_000,
    isUntraded: true,
    about: 'Buys coins at the partner.',
  },
]

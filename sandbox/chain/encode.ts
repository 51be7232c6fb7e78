import type { AssetAmount, Authority, ChainAsset, MemoData, NodeAmount, PriceRatio } from '@chainlib/chain/objects'
import { msOfTime } from './amounts.ts'
import { Bytes } from './Bytes.ts'
import type { AccountOptions, BitassetRecord } from './records.ts'
import { addressBytes, keyBytes, orderOfKey } from './signatures.ts'

/**
 * Writes a value as the chain's bytes. Throws if a part is missing or of another type, and names that part.
 * A value that was written is therefore a T.
 */
export type Encoder<T> = (value: unknown, out: Bytes) => value is T

export function encode<T>(encoder: Encoder<T>, value: T): Buffer {
  const out = new Bytes()
  encoder(value, out)
  return out.all()
}

function uint(bits: 8 | 16 | 32): Encoder<number> {
  return (value, out): value is number => {
    if (typeof value !== 'number' || !Number.isInteger(value) || value < 0 || value >= 2 ** bits)
      return refuse(value, `a whole number of ${bits} bits`)
    out.number(BigInt(value), bits / 8)
    return true
  }
}
export const uint8 = uint(8)
export const uint16 = uint(16)
export const uint32 = uint(32)

function wideInteger(min: bigint, max: bigint): Encoder<NodeAmount> {
  return (value, out): value is NodeAmount => {
    const isWhole = typeof value === 'number' ? Number.isSafeInteger(value) : /^-?\d+$/.test(String(value))
    if ((typeof value !== 'number' && typeof value !== 'string') || !isWhole) return refuse(value, 'a whole number')
    const number = BigInt(value)
    if (number < min || number > max) return refuse(value, 'a number of 64 bits')
    out.number(number, 8)
    return true
  }
}
export const int64 = wideInteger(-(2n ** 63n), 2n ** 63n - 1n)
const uint64 = wideInteger(0n, 2n ** 64n - 1n)

export const flag: Encoder<boolean> = (value, out): value is boolean => {
  if (typeof value !== 'boolean') return refuse(value, 'true or false')
  out.number(value ? 1n : 0n, 1)
  return true
}

/** Writes the bytes that a text stands for. `counted`: after their count, because the size varies. */
function textual(description: string, read: (text: string) => Uint8Array, counted = false): Encoder<string> {
  return (value, out): value is string => {
    if (typeof value !== 'string') return refuse(value, description)
    const bytes = read(value)
    if (counted) out.varint(bytes.length)
    out.raw(bytes)
    return true
  }
}
export const text = textual('a text', value => Buffer.from(value, 'utf8'), true)
export const hex = textual('hex digits', hexBytes, true)
export const signature = textual('65 bytes in hex digits', value => {
  const bytes = hexBytes(value)
  return bytes.length === 65 ? bytes : refuse(value, '65 bytes in hex digits')
})
export const publicKey = textual('a public key', keyBytes)
const address = textual('an address', addressBytes)

export const time: Encoder<string> = (value, out): value is string => {
  if (typeof value !== 'string' || !/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d$/.test(value)) return refuse(value, 'a time')
  const seconds = msOfTime(value) / 1_000
  if (!(seconds >= 0 && seconds < 2 ** 32)) return refuse(value, 'a time')
  out.number(BigInt(seconds), 4)
  return true
}

export function id(kind: string): Encoder<string> {
  return (value, out): value is string => {
    if (typeof value !== 'string' || !value.startsWith(`${kind}.`) || !/^\d+\.\d+\.\d+$/.test(value))
      return refuse(value, `an id ${kind}.n`)
    out.varint(instance(value))
    return true
  }
}

export const voteId: Encoder<string> = (value, out): value is string => {
  const [, type = 0, number = 0] = /^(\d{1,3}):(\d{1,8})$/.exec(String(value)) ?? refuse(value, 'a vote')
  out.number(BigInt(number) * 256n + BigInt(type), 4)
  return true
}

export function optional<T>(encoder: Encoder<T>): Encoder<T | undefined> {
  return (value, out): value is T | undefined => {
    const isPresent = value !== undefined
    out.number(isPresent ? 1n : 0n, 1)
    return !isPresent || encoder(value, out)
  }
}

export function list<T>(encoder: Encoder<T>): Encoder<readonly T[]> {
  return (value, out): value is readonly T[] => {
    if (!Array.isArray(value)) return refuse(value, 'a list')
    out.varint(value.length)
    return value.every((element, index) => nameErrors(index, () => encoder(element, out)))
  }
}

/** Writes a list in the order that the chain prescribes. */
function sorted<T>(encoder: Encoder<T>, order: (a: string, b: string) => number): Encoder<readonly T[]> {
  const write = list(encoder)
  const keyOf = (element: unknown) => String(Array.isArray(element) ? element[0] : element)
  return (value, out): value is readonly T[] => {
    if (!Array.isArray(value)) return refuse(value, 'a list')
    if (new Set(value.map(keyOf)).size < value.length) return refuse(value, 'a list without duplicates')
    const elements: unknown[] = [...value]
    return write(
      elements.sort((a, b) => order(keyOf(a), keyOf(b))),
      out,
    )
  }
}

export function set(encoder: Encoder<string>, order: (a: string, b: string) => number): Encoder<readonly string[]> {
  return sorted(encoder, order)
}

function weights(encoder: Encoder<string>, order: (a: string, b: string) => number) {
  return sorted<readonly [string, number]>((pair, out): pair is readonly [string, number] => {
    if (!Array.isArray(pair) || pair.length !== 2) return refuse(pair, 'a pair')
    return encoder(pair[0], out) && uint16(pair[1], out)
  }, order)
}

const byInstance = (a: string, b: string) => instance(a) - instance(b)
const byKey = (a: string, b: string) => orderOfKey(keyBytes(a)).compare(orderOfKey(keyBytes(b)))
const byText = (a: string, b: string) => (a < b ? -1 : 1)
const byVote = (a: string, b: string) => Number(a.split(':')[1]) - Number(b.split(':')[1])

/** This chain has no extensions: an empty list. */
export const noExtensions: Encoder<readonly never[]> = (value, out): value is readonly never[] => {
  if (!Array.isArray(value) || value.length > 0) return refuse(value, 'an empty list')
  out.varint(0)
  return true
}

export function record<T extends object>(fields: { readonly [Name in keyof T]: Encoder<T[Name]> }): Encoder<T> {
  const encoders = Object.entries<Encoder<unknown>>(fields)
  return (value, out): value is T => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return refuse(value, 'a record')
    const given = new Map<string, unknown>(Object.entries(value))
    for (const name of given.keys()) if (!Object.hasOwn(fields, name)) throw new Error(`${name} is unknown`)
    return encoders.every(([name, encoder]) => nameErrors(name, () => encoder(given.get(name), out)))
  }
}

export const asset = record<AssetAmount>({ amount: int64, asset_id: id('1.3') })

export const memo = record<MemoData>({ from: publicKey, to: publicKey, nonce: uint64, message: hex })

export const authority = record<Authority>({
  weight_threshold: uint32,
  account_auths: weights(id('1.2'), byInstance),
  key_auths: weights(publicKey, byKey),
  address_auths: weights(address, byText),
})

export const accountOptions = record<AccountOptions>({
  memo_key: publicKey,
  voting_account: id('1.2'),
  num_witness: uint16,
  num_committee: uint16,
  votes: set(voteId, byVote),
  extensions: noExtensions,
})

const price = record<PriceRatio>({ base: asset, quote: asset })

const assetSet = set(id('1.3'), byInstance)
const accountSet = set(id('1.2'), byInstance)

export const assetOptions = record<ChainAsset['options']>({
  max_supply: int64,
  market_fee_percent: uint16,
  max_market_fee: int64,
  issuer_permissions: uint16,
  flags: uint16,
  core_exchange_rate: price,
  whitelist_authorities: accountSet,
  blacklist_authorities: accountSet,
  whitelist_markets: assetSet,
  blacklist_markets: assetSet,
  description: text,
  extensions: noExtensions,
})

export const bitassetOptions = record<BitassetRecord['options']>({
  feed_lifetime_sec: uint32,
  minimum_feeds: uint8,
  force_settlement_delay_sec: uint32,
  force_settlement_offset_percent: uint16,
  maximum_force_settlement_volume: uint16,
  short_backing_asset: id('1.3'),
  extensions: noExtensions,
})

/** `target_collateral_ratio`: where a called position stops selling its collateral. */
type CollateralOptions = { readonly target_collateral_ratio?: number | undefined }

/** Written as the number of fields, then the index and value of each. */
export const collateralExtension: Encoder<CollateralOptions | undefined> = (
  value,
  out,
): value is CollateralOptions | undefined => {
  const isRecord = typeof value === 'object' && value !== null && !Array.isArray(value)
  if (value !== undefined && !isRecord) return refuse(value, 'a record')
  const ratio = isRecord && 'target_collateral_ratio' in value ? value.target_collateral_ratio : undefined
  out.varint(ratio === undefined ? 0 : 1)
  if (ratio === undefined) return true
  out.varint(0)
  return uint16(ratio, out)
}

function hexBytes(value: string): Uint8Array {
  return /^([0-9a-f]{2})*$/i.test(value) ? Buffer.from(value, 'hex') : refuse(value, 'hex digits')
}

/** Returns the last number of an id. */
export function instance(id: string): number {
  return Number(id.slice(id.lastIndexOf('.') + 1))
}

/** Puts the name of the part that `encodePart` writes in front of its errors. */
function nameErrors<T>(part: string | number, encodePart: () => T): T {
  try {
    return encodePart()
  } catch (error) {
    const inner = error instanceof Error ? error.message : String(error)
    throw new Error(`${part}${/^[\w.]+ (is|must)/.test(inner) ? '.' : ' '}${inner}`)
  }
}

function refuse(value: unknown, expected: string): never {
  throw new Error(value === undefined ? 'is missing' : `must be ${expected}`)
}

import type { AssetAmount, Authority, ChainAsset, MemoData, NodeAmount, PriceRatio } from '@chainlib/chain/objects'
import { msOfTime } from './amounts.ts'
import { Bytes } from './Bytes.ts'
import type { AccountOptions, BitassetRecord } from './records.ts'
import { addressBytes, keyBytes, orderOfKey } from './signatures.ts'

/**
 * Writes a value in the chain's byte form. What is not whole or not of this form ends in an error that says where.
 * So a value that has been written is a T.
 */
export type Form<T> = (value: unknown, out: Bytes) => value is T

export function encode<T>(form: Form<T>, value: T): Buffer {
  const out = new Bytes()
  form(value, out)
  return out.all()
}

function whole(bits: 8 | 16 | 32): Form<number> {
  return (value, out): value is number => {
    if (typeof value !== 'number' || !Number.isInteger(value) || value < 0 || value >= 2 ** bits)
      return refuse(value, `a whole number of ${bits} bits`)
    out.number(BigInt(value), bits / 8)
    return true
  }
}
export const uint8 = whole(8)
export const uint16 = whole(16)
export const uint32 = whole(32)

function large(least: bigint, most: bigint): Form<NodeAmount> {
  return (value, out): value is NodeAmount => {
    const isWhole = typeof value === 'number' ? Number.isSafeInteger(value) : /^-?\d+$/.test(String(value))
    if ((typeof value !== 'number' && typeof value !== 'string') || !isWhole) return refuse(value, 'a whole number')
    const number = BigInt(value)
    if (number < least || number > most) return refuse(value, 'a number of 64 bits')
    out.number(number, 8)
    return true
  }
}
export const int64 = large(-(2n ** 63n), 2n ** 63n - 1n)
const uint64 = large(0n, 2n ** 64n - 1n)

export const flag: Form<boolean> = (value, out): value is boolean => {
  if (typeof value !== 'boolean') return refuse(value, 'true or false')
  out.number(value ? 1n : 0n, 1)
  return true
}

/** A text that stands for bytes, with their count in front unless the size is fixed. */
function textual(what: string, read: (text: string) => Uint8Array, counted = false): Form<string> {
  return (value, out): value is string => {
    if (typeof value !== 'string') return refuse(value, what)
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

export const time: Form<string> = (value, out): value is string => {
  if (typeof value !== 'string' || !/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d$/.test(value)) return refuse(value, 'a time')
  const seconds = msOfTime(value) / 1_000
  if (!(seconds >= 0 && seconds < 2 ** 32)) return refuse(value, 'a time')
  out.number(BigInt(seconds), 4)
  return true
}

export function id(kind: string): Form<string> {
  return (value, out): value is string => {
    if (typeof value !== 'string' || !value.startsWith(`${kind}.`) || !/^\d+\.\d+\.\d+$/.test(value))
      return refuse(value, `an id ${kind}.n`)
    out.varint(instance(value))
    return true
  }
}

export const voteId: Form<string> = (value, out): value is string => {
  const [, type = 0, number = 0] = /^(\d{1,3}):(\d{1,8})$/.exec(String(value)) ?? refuse(value, 'a vote')
  out.number(BigInt(number) * 256n + BigInt(type), 4)
  return true
}

export function optional<T>(form: Form<T>): Form<T | undefined> {
  return (value, out): value is T | undefined => {
    const isThere = value !== undefined
    out.number(isThere ? 1n : 0n, 1)
    return !isThere || form(value, out)
  }
}

export function list<T>(form: Form<T>): Form<readonly T[]> {
  return (value, out): value is readonly T[] => {
    if (!Array.isArray(value)) return refuse(value, 'a list')
    out.varint(value.length)
    return value.every((element, at) => within(at, () => form(element, out)))
  }
}

/** In the chain's own order, whatever the order in the list. */
function sorted<T>(form: Form<T>, order: (a: string, b: string) => number): Form<readonly T[]> {
  const write = list(form)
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

export function set(form: Form<string>, order: (a: string, b: string) => number): Form<readonly string[]> {
  return sorted(form, order)
}

function weights(form: Form<string>, order: (a: string, b: string) => number) {
  return sorted<readonly [string, number]>((pair, out): pair is readonly [string, number] => {
    if (!Array.isArray(pair) || pair.length !== 2) return refuse(pair, 'a pair')
    return form(pair[0], out) && uint16(pair[1], out)
  }, order)
}

const byInstance = (a: string, b: string) => instance(a) - instance(b)
const byKey = (a: string, b: string) => orderOfKey(keyBytes(a)).compare(orderOfKey(keyBytes(b)))
const byText = (a: string, b: string) => (a < b ? -1 : 1)
const byVote = (a: string, b: string) => Number(a.split(':')[1]) - Number(b.split(':')[1])

/** Stands where a later chain may know more. Always empty. */
export const nothing: Form<readonly never[]> = (value, out): value is readonly never[] => {
  if (!Array.isArray(value) || value.length > 0) return refuse(value, 'an empty list')
  out.varint(0)
  return true
}

export function record<T extends object>(fields: { readonly [Name in keyof T]: Form<T[Name]> }): Form<T> {
  const forms = Object.entries<Form<unknown>>(fields)
  return (value, out): value is T => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return refuse(value, 'a record')
    const given = new Map<string, unknown>(Object.entries(value))
    for (const name of given.keys()) if (!Object.hasOwn(fields, name)) throw new Error(`${name} is unknown`)
    return forms.every(([name, form]) => within(name, () => form(given.get(name), out)))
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
  extensions: nothing,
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
  extensions: nothing,
})

export const bitassetOptions = record<BitassetRecord['options']>({
  feed_lifetime_sec: uint32,
  minimum_feeds: uint8,
  force_settlement_delay_sec: uint32,
  force_settlement_offset_percent: uint16,
  maximum_force_settlement_volume: uint16,
  short_backing_asset: id('1.3'),
  extensions: nothing,
})

type CollateralWish = { readonly target_collateral_ratio?: number | undefined }

/** May name the share at which a called position stops selling. Written as the count of its fields, then index and value. */
export const collateralExtension: Form<CollateralWish | undefined> = (
  value,
  out,
): value is CollateralWish | undefined => {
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

function instance(id: string): number {
  return Number(id.slice(id.lastIndexOf('.') + 1))
}

/** Tells in front of an error where it happened. */
function within<T>(place: string | number, act: () => T): T {
  try {
    return act()
  } catch (error) {
    const inner = error instanceof Error ? error.message : String(error)
    throw new Error(`${place}${/^[\w.]+ (is|must)/.test(inner) ? '.' : ' '}${inner}`)
  }
}

function refuse(value: unknown, wanted: string): never {
  throw new Error(value === undefined ? 'is missing' : `must be ${wanted}`)
}

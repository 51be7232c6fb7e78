import { hex } from '@scure/base'
import type { ByteBuffer } from '../ByteBuffer'
import type { SerializerType } from '../Serializer'
import { SerializerValidation } from '../SerializerValidation'

const { is_empty, required, require_range, to_long, unsigned } = SerializerValidation

interface IntegerFormat {
  readonly min: number
  readonly max: number
  /** Names the value in errors. */
  readonly label: string
  readonly read: (b: ByteBuffer) => number
  readonly write: (b: ByteBuffer, value: number) => void
}

function integer({ min, max, label, read, write }: IntegerFormat): SerializerType<number | string> {
  /** Converts decimal text to a number. Returns null and undefined unchanged. */
  function toNumber(given: unknown): unknown {
    const value = require_range(min, max, given, `${label} ${given}`)
    if (typeof value !== 'string') return value
    if (!/^-?\d+$/.test(value)) throw new Error(`whole number required ${label} ${value}`)
    return Number(value)
  }

  return {
    fromByteBuffer: read,
    appendByteBuffer(b, value) {
      const number = toNumber(value)
      if (typeof number !== 'number') throw new Error(`number required: ${value}`)
      write(b, number)
    },
    fromObject: toNumber,
    toObject(value, { use_default } = {}) {
      if (use_default && value === undefined) return 0
      const number = toNumber(value)
      return is_empty(number) ? null : Math.trunc(Number(number))
    },
  }
}

function fixedUint(size: 1 | 2 | 4): SerializerType<number | string> {
  return integer({
    min: 0,
    max: 2 ** (8 * size) - 1,
    label: `uint${8 * size}`,
    read: b => b.readUint(size),
    write: (b, value) => b.writeUint(size, value),
  })
}

export const uint8 = fixedUint(1)
export const uint16 = fixedUint(2)
export const uint32 = fixedUint(4)

/** Signed 32-bit integer. A negative one takes five bytes. */
export const varint32 = integer({
  min: -(2 ** 31),
  max: 2 ** 31 - 1,
  label: 'uint32',
  read: b => b.readVarint() | 0,
  write(b, value) {
    if (!Number.isInteger(value)) throw new Error(`whole number required ${value}`)
    b.writeVarint(value >>> 0)
  },
})

type LongInput = number | string | bigint

export const int64: SerializerType<LongInput> = {
  fromByteBuffer: b => b.readInt64(),
  appendByteBuffer: (b, value) => b.writeInt64(to_long(required(value))),
  fromObject: json => to_long(required(json)),
  toObject(value, { use_default } = {}) {
    return use_default && value === undefined ? '0' : String(to_long(required(value)))
  },
}

function toUnsignedLong<T>(value: T) {
  const isUnsigned = true
  return to_long(unsigned(value), '', isUnsigned)
}

export const uint64: SerializerType<LongInput> = {
  fromByteBuffer: b => b.readUint64(),
  appendByteBuffer: (b, value) => b.writeInt64(toUnsignedLong(required(value))),
  fromObject: json => toUnsignedLong(json),
  toObject(value, { use_default } = {}) {
    return use_default && value === undefined ? '0' : String(toUnsignedLong(required(value)))
  },
}

const utf8 = new TextDecoder('utf-8', { ignoreBOM: true })

function textBytes(value: unknown): Uint8Array {
  const given = required(value)
  if (given instanceof Uint8Array) return given.slice()
  if (typeof given !== 'string') throw new Error(`string required: ${value}`)
  return new TextEncoder().encode(given)
}

/** Text as UTF-8, after the number of its bytes. */
export const string: SerializerType<string | Uint8Array> = {
  fromByteBuffer: b => b.readBytes(b.readVarint()),
  appendByteBuffer(b, value) {
    const text = textBytes(value)
    b.writeVarint(text.length)
    b.writeBytes(text)
  },
  fromObject: textBytes,
  toObject(value, { use_default } = {}) {
    if (use_default && value === undefined) return ''
    return typeof value === 'string' ? value : utf8.decode(textBytes(value))
  },
}

/** Exactly `size` bytes. Without a size: any number of bytes, after their count. */
export function bytes(size?: number): SerializerType<string | Uint8Array> {
  function read(value: unknown): Uint8Array {
    const given = required(value)
    const data = typeof given === 'string' ? hex.decode(given) : given
    if (!(data instanceof Uint8Array)) throw new Error(`bytes required: ${value}`)
    if (size !== undefined && data.length !== size) throw new Error(`${size} bytes required instead of ${data.length}`)
    return data
  }
  return {
    fromByteBuffer: b => b.readBytes(size ?? b.readVarint()),
    appendByteBuffer(b, value) {
      const data = read(value)
      if (size === undefined) b.writeVarint(data.length)
      b.writeBytes(data)
    },
    fromObject: read,
    toObject(value, { use_default } = {}) {
      if (use_default && value === undefined) return '00'.repeat(size ?? 0)
      return typeof value === 'string' ? value : hex.encode(read(value))
    },
  }
}

/**
 * Parses the value as JSON, and returns whether it is truthy: "0", "null" and "false" are not. Throws for "no", which
 * is no JSON.
 */
function truth(value: unknown): boolean {
  return Boolean(JSON.parse(typeof value === 'string' ? value : JSON.stringify(value)))
}

export const bool: SerializerType<boolean> = {
  fromByteBuffer: b => b.readUint(1) === 1,
  appendByteBuffer: (b, value) => b.writeUint(1, truth(value) ? 1 : 0),
  fromObject: truth,
  toObject: (value, { use_default } = {}) => (use_default && value === undefined ? false : truth(value)),
}

function refuse(): never {
  throw new Error('(void) undefined type')
}

/** Type without values. Reserved `extensions` are sets of it, so that they stay empty. */
export const nothing: SerializerType<never> = {
  fromByteBuffer: refuse,
  appendByteBuffer: refuse,
  fromObject: refuse,
  toObject: (value, { use_default } = {}) => (use_default && value === undefined ? undefined : refuse()),
}

const isoTime = /^(\d{4}-\d\d-\d\d)T\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:\d\d)?$/

/** Returns seconds since 1970. A text without a time zone is in UTC. */
function seconds(value: unknown): number {
  const given = required(value)
  if (typeof given === 'number') return wholeSeconds(given)
  if (given instanceof Date) return wholeSeconds(Math.floor(given.getTime() / 1000))
  if (typeof given !== 'string') throw new Error(`Unknown date type: ${value}`)
  const [, day, , , zone] = isoTime.exec(given) ?? []
  // `Date` reads "02-30" as a day in March.
  if (!day || !new Date(`${day}T00:00:00Z`).toJSON()?.startsWith(day)) throw new Error(`Unknown date: ${given}`)
  return wholeSeconds(Math.floor(Date.parse(zone ? given : `${given}Z`) / 1000))
}

function wholeSeconds(value: number): number {
  if (!Number.isInteger(value)) throw new Error(`whole seconds required: ${value}`)
  return require_range(0, 0xffffffff, value, `uint32 ${value}`)
}

export const time_point_sec: SerializerType<number | string | Date> = {
  fromByteBuffer: b => b.readUint(4),
  appendByteBuffer: (b, value) => b.writeUint(4, seconds(value)),
  fromObject: seconds,
  toObject(value, { use_default } = {}) {
    if (use_default && value === undefined) return '1970-01-01T00:00:00'
    return typeof value === 'string' ? value : new Date(seconds(value) * 1000).toISOString().slice(0, 19)
  },
}

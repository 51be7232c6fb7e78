import { hex } from '@scure/base'
import { ByteBuffer } from './ByteBuffer'
import { SerializerValidation } from './SerializerValidation'

export interface ToObjectOptions {
  /** Returns the default of the type for undefined. */
  readonly use_default?: boolean
  /** Marks optional values. */
  readonly annotate?: boolean
}

/**
 * Converts one kind of chain data between its three forms: bytes, JSON and the internal value between the two.
 * `Json` is the parameter of `fromObject`. The other methods take unknown values and check them.
 * Writers accept the JSON form as well as the internal value.
 */
export interface SerializerType<Json = unknown> {
  fromByteBuffer(b: ByteBuffer): unknown
  appendByteBuffer(b: ByteBuffer, value: unknown): void
  fromObject(json: Json): unknown
  toObject(value?: unknown, options?: ToObjectOptions): unknown
  /** The order of these values in lists, sets and maps. */
  compare?(a: unknown, b: unknown): number
  /** Lists of these values are not sorted. */
  readonly nosort?: true
}
export type JsonOf<Type> = Type extends SerializerType<infer Json> ? Json : never

export type Fields = Readonly<Record<string, SerializerType>>

type OptionalField<F extends Fields> = { [Name in keyof F]: undefined extends JsonOf<F[Name]> ? Name : never }[keyof F]
/** The JSON form of a list of fields. Those whose type accepts undefined are optional. */
export type JsonOfFields<F extends Fields> = {
  readonly [Name in Exclude<keyof F, OptionalField<F>>]: JsonOf<F[Name]>
} & { readonly [Name in OptionalField<F>]?: JsonOf<F[Name]> }

/** Record with named fields, which are serialized in their order. */
export class Serializer<F extends Fields = Fields> implements SerializerType<JsonOfFields<F>> {
  readonly operation_name: string
  readonly types: F
  readonly keys: readonly string[]
  readonly #fields: readonly (readonly [name: string, type: SerializerType])[]

  constructor(operation_name: string, types: F) {
    this.operation_name = operation_name
    this.types = types
    this.#fields = Object.entries(types)
    this.keys = Object.keys(types)
  }

  fromByteBuffer(b: ByteBuffer): Record<string, unknown> {
    return this.#convert(type => type.fromByteBuffer(b))
  }

  appendByteBuffer(b: ByteBuffer, object: unknown): void {
    for (const [name, type] of this.#fields) {
      try {
        type.appendByteBuffer(b, member(SerializerValidation.required(object), name))
      } catch (cause) {
        throw this.#failed(`${name} = ${jsonText(member(object, name))}`, cause)
      }
    }
  }

  fromObject(json: JsonOfFields<F>): Record<string, unknown> {
    return this.#convert((type, name) => type.fromObject(member(SerializerValidation.required(json), name)))
  }

  toObject(value?: unknown, options: ToObjectOptions = {}): Record<string, unknown> {
    return this.#convert((type, name) => type.toObject(member(value, name), options))
  }

  /** Compares only the first field. */
  compare(a: unknown, b: unknown): number {
    const [first] = this.#fields
    if (!first) return 0
    const [name, type] = first
    return compareValues(type, member(a, name), member(b, name))
  }

  /** Ignores bytes after the record, as `fromBuffer` does. */
  fromHex(text: string): Record<string, unknown> {
    return this.fromByteBuffer(ByteBuffer.fromHex(text))
  }

  fromBuffer(bytes: Uint8Array): Record<string, unknown> {
    return this.fromByteBuffer(new ByteBuffer(bytes))
  }

  toByteBuffer(object: unknown): ByteBuffer {
    const b = new ByteBuffer()
    this.appendByteBuffer(b, object)
    b.position = 0
    return b
  }

  toHex(object: unknown): string {
    return this.toByteBuffer(object).toHex()
  }

  toBuffer(object: unknown): Uint8Array<ArrayBuffer> {
    return this.toByteBuffer(object).toBytes()
  }

  #convert(convert: (type: SerializerType, name: string) => unknown): Record<string, unknown> {
    const result: Record<string, unknown> = {}
    for (const [name, type] of this.#fields) {
      try {
        const value = convert(type, name)
        if (value !== undefined) result[name] = value
      } catch (cause) {
        throw this.#failed(name, cause)
      }
    }
    return result
  }

  #failed(path: string, cause: unknown): Error {
    const reason = cause instanceof Error ? cause.message : String(cause)
    return new Error(`${this.operation_name}.${path}: ${reason}`, { cause })
  }
}

/** Compares by `type.compare` if there is one, else numbers by value and everything else by its text. */
export function compareValues(type: SerializerType, a: unknown, b: unknown): number {
  if (type.compare) return type.compare(a, b)
  if (typeof a === 'number' && typeof b === 'number') return a - b
  const x = orderText(a)
  const y = orderText(b)
  if (x === y) return 0
  return x < y ? -1 : 1
}

function orderText(value: unknown): string {
  if (value instanceof Uint8Array) return hex.encode(value)
  // Value of a variant, such as an operation: sorted by its index only.
  if (Array.isArray(value)) return `${value[0]},`
  return String(value)
}

/** Returns a member of an object, or undefined if the value is not an object. */
export function member(object: unknown, name: string): unknown {
  return typeof object === 'object' && object !== null ? Reflect.get(object, name) : undefined
}

function jsonText(value: unknown): string {
  try {
    return String(JSON.stringify(value, readable))
  } catch {
    return String(value)
  }
}

/** Replacer for `JSON.stringify`: bytes as hex, and 64-bit integers, keys and ids as text. */
function readable(_name: string, value: unknown): unknown {
  if (value instanceof Uint8Array) return hex.encode(value)
  if (typeof value === 'bigint') return String(value)
  const printsItself =
    typeof value === 'object' && value !== null && !Array.isArray(value) && value.toString !== Object.prototype.toString
  return printsItself ? String(value) : value
}

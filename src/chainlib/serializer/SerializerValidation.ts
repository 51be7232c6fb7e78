import { ChainTypes } from './ChainTypes'

const { MAX_SAFE_INTEGER, MIN_SAFE_INTEGER } = Number
const objectId = /^([0-9]+)\.([0-9]+)\.([0-9]+)$/

/** The null and undefined part of a type. */
type Empty<T> = T & (null | undefined)

function is_empty<T>(value: T): value is Empty<T> {
  return value === null || value === undefined
}

function required<T>(value: T, field_name = ''): NonNullable<T> {
  if (value === null || value === undefined) throw new Error(`value required ${field_name} ${value}`)
  return value
}

function require_array(value: unknown, instance_require?: (element: unknown) => void): readonly unknown[] {
  if (!Array.isArray(value)) throw new Error('array required')
  if (instance_require) for (const element of value) instance_require(element)
  return value
}

function require_long(value: unknown, field_name = ''): bigint {
  if (typeof value !== 'bigint') throw new Error(`64-bit integer value required ${field_name} ${value}`)
  return value
}

function string<T>(value: T): T {
  if (!is_empty(value) && typeof value !== 'string') throw new Error(`string required: ${value}`)
  return value
}

function number<T>(value: T): T {
  if (!is_empty(value) && typeof value !== 'number') throw new Error(`number required: ${value}`)
  return value
}

function whole_number<T>(value: T, field_name = ''): T {
  if (!is_empty(value) && String(value).includes('.')) {
    throw new Error(`whole number required ${field_name} ${value}`)
  }
  return value
}

function unsigned<T>(value: T, field_name = ''): T {
  if (!is_empty(value) && String(value).includes('-')) throw new Error(`unsigned required ${field_name} ${value}`)
  return value
}

function is_digits(value: unknown): boolean {
  return !is_empty(value) && /^[0-9]+$/.test(String(value))
}

/** Parses the whole number at the start of a text, like `parseInt`. */
function to_number<T>(value: T, field_name = ''): number | Empty<T> {
  if (is_empty(value)) return value
  no_overflow53(value, field_name)
  return typeof value === 'string' ? Number.parseInt(value, 10) : Number(value)
}

function to_long<T>(value: T, field_name = '', unsigned = false): bigint | Empty<T> {
  return is_empty(value) ? value : read64(value, field_name, unsigned)
}

function to_string<T>(value: T, field_name = ''): string | Empty<T> {
  if (is_empty(value)) return value
  if (typeof value === 'number') no_overflow53(value, field_name)
  else if (typeof value !== 'string' && typeof value !== 'bigint') throw unsupported(value, field_name)
  return String(value)
}

function require_test<T>(regex: RegExp, value: T, field_name = ''): T {
  if (!is_empty(value) && !regex.test(String(value))) throw unmatched(regex, value, field_name)
  return value
}

function require_match<T>(regex: RegExp, value: T, field_name = ''): RegExpMatchArray | Empty<T> {
  if (is_empty(value)) return value
  const match = typeof value === 'string' ? value.match(regex) : null
  if (!match) throw unmatched(regex, value, field_name)
  return match
}

function require_object_id<T>(value: T, field_name = ''): RegExpMatchArray | Empty<T> {
  return require_match(objectId, value, field_name)
}

/** Returns the value unchanged. A text that is not a number counts as in range. */
function require_range<T>(min: number, max: number, value: T, field_name = ''): T {
  if (is_empty(value)) return value
  to_number(value)
  if (Number(value) < min || Number(value) > max) throw new Error(`out of range ${value} ${field_name} ${value}`)
  return value
}

function require_object_type<T>(reserved_spaces: number | undefined, type: string, value: T, field_name = ''): T {
  if (is_empty(value)) return value
  const kind = ChainTypes.object_type.number(type)
  if (kind === undefined) throw new Error(`Unknown object type ${type} ${field_name} ${value}`)
  const prefix = `${reserved_spaces ?? 1}.${kind}.`
  const text = String(value)
  if (!text.startsWith(prefix) || !is_digits(text.slice(prefix.length))) {
    throw new Error(`Expecting ${type} in format ${prefix}[0-9]+ instead of ${value} ${field_name} ${value}`)
  }
  return value
}

function get_instance<T>(
  reserve_spaces: number | undefined,
  type: string,
  value: T,
  field_name = '',
): number | Empty<T> {
  if (is_empty(value)) return value
  const id = String(require_object_type(reserve_spaces, type, value, field_name))
  return to_number(id.slice(id.lastIndexOf('.') + 1))
}

function get_protocol_type<T>(value: T, field_name = ''): number | Empty<T> {
  const match = require_object_id(value, field_name)
  return is_empty(match) ? match : Number(to_number(match[2]))
}

function get_protocol_type_name(value: unknown, field_name = ''): string | null | undefined {
  const kind = get_protocol_type(value, field_name)
  return is_empty(kind) ? kind : ChainTypes.object_type.name(kind)
}

/** Returns the two checks for ids of one space. */
function ofSpace(space: number) {
  return {
    type: <T>(type: string, value: T, field_name = ''): T => require_object_type(space, type, value, field_name),
    instance: <T>(type: string, value: T, field_name = ''): number | Empty<T> =>
      get_instance(space, type, value, field_name),
  }
}
const relative = ofSpace(0)
const protocol = ofSpace(1)
const implementation = ofSpace(2)

function no_overflow53(value: unknown, field_name = ''): void {
  if (typeof value !== 'number' && typeof value !== 'string' && typeof value !== 'bigint') {
    throw unsupported(value, field_name)
  }
  if (Number(value) > MAX_SAFE_INTEGER || Number(value) < MIN_SAFE_INTEGER) throw overflow(value, field_name)
}

function no_overflow64(value: unknown, field_name = '', unsigned = false): void {
  read64(value, field_name, unsigned)
}

function read64(value: unknown, field_name: string, unsigned: boolean): bigint {
  if (typeof value === 'number') {
    if (!(value >= MIN_SAFE_INTEGER && value <= MAX_SAFE_INTEGER)) throw overflow(value, field_name)
    const whole = BigInt(Math.trunc(value))
    return unsigned ? BigInt.asUintN(64, whole) : whole
  }
  if (typeof value !== 'string' && typeof value !== 'bigint') throw unsupported(value, field_name)
  const text = plainDecimal(String(value))
  if (!/^(0|-?[1-9][0-9]*)$/.test(text.trim())) throw overflow(text, field_name)
  const whole = BigInt(text)
  if (whole !== (unsigned ? BigInt.asUintN(64, whole) : BigInt.asIntN(64, whole))) throw overflow(text, field_name)
  return whole
}

/** Removes leading and trailing zeros: "0042.00" becomes "42". */
function plainDecimal(text: string): string {
  const whole = text.replace(/^0+/, '')
  return (whole.includes('.') ? whole.replace(/0+$/, '').replace(/\.$/, '') : whole) || '0'
}

function overflow(value: unknown, field_name: string): Error {
  return new Error(`overflow ${field_name} ${value}`)
}

function unsupported(value: unknown, field_name: string): Error {
  return new Error(`unsupported type ${field_name}: (${typeof value}) ${value}`)
}

function unmatched(regex: RegExp, value: unknown, field_name: string): Error {
  return new Error(`unmatched ${regex} ${field_name} ${value}`)
}

/** Checks and conversions of single values. Most return null and undefined unchanged. */
export const SerializerValidation = {
  is_empty,
  required,
  require_array,
  require_long,
  string,
  number,
  whole_number,
  unsigned,
  is_digits,
  to_number,
  to_long,
  to_string,
  require_test,
  require_match,
  require_object_id,
  require_range,
  require_object_type,
  get_instance,
  require_relative_type: relative.type,
  get_relative_instance: relative.instance,
  require_protocol_type: protocol.type,
  get_protocol_instance: protocol.instance,
  get_protocol_type,
  get_protocol_type_name,
  require_implementation_type: implementation.type,
  get_implementation_instance: implementation.instance,
  no_overflow53,
  no_overflow64,
}

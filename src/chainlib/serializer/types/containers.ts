import type { ByteBuffer } from '../ByteBuffer'
import { compareValues, type JsonOf, member, type SerializerType } from '../Serializer'
import { SerializerValidation } from '../SerializerValidation'

const { is_empty, required, require_array, string } = SerializerValidation

/** Returns a copy in the order that the chain prescribes. Equal values keep their order. */
function sortOperation(list: readonly unknown[], type: SerializerType): readonly unknown[] {
  if (type.nosort) return list
  return [...list].sort((a, b) => compareValues(type, orderKey(a), orderKey(b)))
}

/** Returns the value to sort by: the key of a map entry, else the element itself. */
function orderKey(element: unknown): unknown {
  return Array.isArray(element) ? element[0] : element
}

function refuseDuplicates(keys: readonly unknown[], container: string): void {
  const texts = keys.filter(key => typeof key === 'number' || typeof key === 'string').map(String)
  if (new Set(texts).size !== texts.length) throw new Error(`duplicate (${container})`)
}

/** Reads element by element. A wrong count then fails at the end of the data, before it allocates much memory. */
function readList<T>(count: number, read: () => T): readonly T[] {
  const list: T[] = []
  while (list.length < count) list.push(read())
  return list
}

function writeList(b: ByteBuffer, type: SerializerType, list: readonly unknown[]): void {
  for (const element of list) type.appendByteBuffer(b, element)
}

export function array<Json>(element: SerializerType<Json>): SerializerType<readonly Json[]> {
  const type: SerializerType = element
  const ordered = (list: unknown) => sortOperation(require_array(required(list)), type)
  return {
    fromByteBuffer: b => ordered(readList(b.readVarint(), () => type.fromByteBuffer(b))),
    appendByteBuffer(b, value) {
      const list = ordered(value)
      b.writeVarint(list.length)
      writeList(b, type, list)
    },
    fromObject: json => ordered(require_array(required(json)).map(value => type.fromObject(value))),
    toObject(value, options = {}) {
      if (options.use_default && value === undefined) return [type.toObject(undefined, options)]
      return ordered(value).map(each => type.toObject(each, options))
    },
  }
}

export interface ValidatingType<Json> extends SerializerType<Json> {
  /** Refuses duplicates and returns the list in canonical order. */
  validate(list: unknown): readonly unknown[]
}

/** An absent set is an empty one. */
export function set<Json>(element: SerializerType<Json>): ValidatingType<readonly Json[] | null | undefined> {
  const type: SerializerType = element
  function validate(list: unknown): readonly unknown[] {
    const elements = require_array(list)
    refuseDuplicates(elements, 'set')
    return sortOperation(elements, type)
  }
  /** Sorts after the conversion: ids as text have another order than as numbers. */
  const fromObject = (json: unknown) => validate(require_array(json ?? []).map(value => type.fromObject(value)))
  return {
    validate,
    fromObject,
    fromByteBuffer: b => validate(readList(b.readVarint(), () => type.fromByteBuffer(b))),
    appendByteBuffer(b, value) {
      const list = fromObject(value)
      b.writeVarint(list.length)
      writeList(b, type, list)
    },
    toObject(value, options = {}) {
      if (options.use_default && value === undefined) return [type.toObject(undefined, options)]
      return validate(require_array(value ?? []).map(each => type.toObject(each, options)))
    },
  }
}

export function fixed_array<Json>(count: number, element: SerializerType<Json>): SerializerType<readonly Json[]> {
  const type: SerializerType = element
  function first(value: unknown): readonly unknown[] {
    const list = count === 0 ? [] : require_array(required(value))
    if (list.length < count) throw new Error(`${count} elements required instead of ${list.length}`)
    return list.slice(0, count)
  }
  return {
    fromByteBuffer: b =>
      sortOperation(
        readList(count, () => type.fromByteBuffer(b)),
        type,
      ),
    appendByteBuffer(b, value) {
      if (count > 0) writeList(b, type, first(sortOperation(require_array(required(value)), type)))
    },
    fromObject: json => first(json).map(value => type.fromObject(value)),
    toObject(value, options = {}) {
      const list = options.use_default && value === undefined ? Array.from({ length: count }) : first(value)
      return list.map(each => type.toObject(each, options))
    },
  }
}

/** Marks a value of a template as optional. */
function annotated(value: unknown): unknown {
  if (Array.isArray(value)) return value
  const __optional = 'parent is optional'
  if (typeof value === 'object' && value !== null) return { ...value, __optional }
  return value === undefined ? {} : { __optional: value }
}

export function optional<Json>(element: SerializerType<Json>): SerializerType<Json | undefined> {
  const type: SerializerType = required(element, 'st_operation')
  return {
    fromByteBuffer: b => (b.readUint(1) === 1 ? type.fromByteBuffer(b) : undefined),
    appendByteBuffer(b, value) {
      b.writeUint(1, is_empty(value) ? 0 : 1)
      if (!is_empty(value)) type.appendByteBuffer(b, value)
    },
    fromObject: json => (json === undefined ? undefined : type.fromObject(json)),
    toObject(value, options = {}) {
      const json = options.use_default || value !== undefined ? type.toObject(value, options) : undefined
      return options.annotate ? annotated(json) : json
    },
  }
}

export interface VariantType<Json> extends SerializerType<Json> {
  /** The types by index. A variant that contains itself sets them after its creation. */
  st_operations: readonly SerializerType[]
  readonly nosort: true
}

/** [index, value of the type at that index]. For a list without a fixed length: any index and a value of any type. */
export type VariantJson<Types extends readonly SerializerType[]> = number extends Types['length']
  ? readonly [index: number, value: JsonOf<Types[number]>]
  : {
      [I in keyof Types]: I extends `${infer Index extends number}`
        ? readonly [index: Index, value: JsonOf<Types[I]>]
        : never
    }[number]

/** A value of one of several types, after the index of its type. */
export function static_variant<const Types extends readonly SerializerType[]>(
  types: Types,
): VariantType<VariantJson<Types>> {
  function pick(index: unknown): SerializerType {
    return required(typeof index === 'number' ? variant.st_operations[index] : undefined, `operation ${index}`)
  }
  const variant: VariantType<VariantJson<Types>> = {
    st_operations: types,
    nosort: true,
    fromByteBuffer(b) {
      const index = b.readVarint()
      return [index, pick(index).fromByteBuffer(b)]
    },
    appendByteBuffer(b, value) {
      const [index, content] = require_array(required(value))
      const type = pick(index)
      b.writeVarint(Number(index))
      type.appendByteBuffer(b, content)
    },
    fromObject(json) {
      const [index, content] = require_array(required(json))
      return [index, pick(index).fromObject(content)]
    },
    toObject(value, options = {}) {
      const [index, content] = options.use_default && value === undefined ? [0] : require_array(required(value))
      return [index, pick(index).toObject(content, options)]
    },
  }
  return variant
}

export function map<Key, Value>(
  keyType: SerializerType<Key>,
  valueType: SerializerType<Value>,
): ValidatingType<readonly (readonly [Key, Value])[]> {
  const keys: SerializerType = keyType
  const values: SerializerType = valueType
  function validate(list: unknown): readonly (readonly unknown[])[] {
    if (!Array.isArray(list)) throw new Error('expecting array')
    for (const pair of list) {
      if (!Array.isArray(pair) || pair.length !== 2) throw new Error('expecting two elements')
    }
    refuseDuplicates(
      list.map(([key]) => key),
      'map',
    )
    return sortOperation(list, keys).map(pair => require_array(pair))
  }
  const fromPair = ([key, value]: readonly unknown[]) => [keys.fromObject(key), values.fromObject(value)]
  return {
    validate,
    fromByteBuffer: b => validate(readList(b.readVarint(), () => [keys.fromByteBuffer(b), values.fromByteBuffer(b)])),
    appendByteBuffer(b, value) {
      const list = validate(validate(value).map(fromPair))
      b.writeVarint(list.length)
      for (const [key, content] of list) {
        keys.appendByteBuffer(b, key)
        values.appendByteBuffer(b, content)
      }
    },
    fromObject: json => validate(require_array(required(json)).map(pair => fromPair(require_array(pair)))),
    toObject(value, options = {}) {
      if (options.use_default && value === undefined) {
        return [[keys.toObject(undefined, options), values.toObject(undefined, options)]]
      }
      return validate(required(value)).map(([key, content]) => [
        keys.toObject(key, options),
        values.toObject(content, options),
      ])
    },
  }
}

interface ExtensionField {
  readonly name: string
  readonly type: SerializerType
}
export type ExtensionJson<Definitions extends readonly ExtensionField[]> = {
  readonly [Definition in Definitions[number] as Definition['name']]?: JsonOf<Definition['type']> | undefined
}

/** Optional fields: the number of those present, then index and value of each. */
export function extension<const Definitions extends readonly ExtensionField[]>(
  definitions: Definitions,
): SerializerType<ExtensionJson<Definitions> | undefined> {
  require_array(definitions)
  for (const { name, type } of definitions) {
    string(name)
    required(type, 'st_operation')
  }

  function convert(object: unknown, change: (type: SerializerType, value: unknown) => unknown): unknown {
    if (is_empty(object)) return undefined
    const present = definitions.filter(({ name }) => !is_empty(member(object, name)))
    return Object.fromEntries(present.map(({ name, type }) => [name, change(type, member(object, name))]))
  }

  return {
    fromByteBuffer(b) {
      const count = b.readVarint()
      if (count === 0) return undefined
      if (count > definitions.length) throw new Error('two many fields')
      const object: Record<string, unknown> = {}
      for (let left = count; left > 0; left--) {
        const definition = definitions[b.readVarint()]
        if (!definition) throw new Error('index out of range')
        object[definition.name] = definition.type.fromByteBuffer(b)
      }
      return object
    },
    appendByteBuffer(b, object) {
      const present = [...definitions.entries()].filter(([, { name }]) => !is_empty(member(object, name)))
      b.writeVarint(present.length)
      for (const [index, { name, type }] of present) {
        b.writeVarint(index)
        type.appendByteBuffer(b, member(object, name))
      }
    },
    fromObject: json => convert(json, (type, value) => type.fromObject(value)),
    toObject(value, options = {}) {
      const json = convert(value, (type, content) => type.toObject(content, options))
      return options.annotate ? annotated(json) : json
    },
  }
}

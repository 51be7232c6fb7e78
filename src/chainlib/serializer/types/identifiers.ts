import { hex } from '@scure/base'
import { ChainConfig } from '../../ChainConfig'
import { Address } from '../../ecc/Address'
import { PublicKey } from '../../ecc/PublicKey'
import { ChainTypes } from '../ChainTypes'
import { fp } from '../FastParser'
import { ObjectId } from '../ObjectId'
import { member, type SerializerType } from '../Serializer'
import { SerializerValidation } from '../SerializerValidation'

const { get_protocol_instance, is_digits, required, require_range, require_test, to_number } = SerializerValidation

/** Id of an object of one type. Only its instance number is serialized. */
export function protocol_id_type(name: string): SerializerType<string | number> {
  required(name, 'name')
  const kind = ChainTypes.object_type.number(name)

  function instance(value: unknown): number {
    const given = required(value)
    const number = is_digits(given) ? to_number(given) : get_protocol_instance(name, given)
    return require_range(0, 0xffffffff, number, `${name} ${value}`)
  }

  return {
    fromByteBuffer: b => b.readVarint(),
    appendByteBuffer: (b, value) => b.writeVarint(instance(value)),
    fromObject: instance,
    toObject(value, { use_default } = {}) {
      const number = use_default && value === undefined ? 0 : instance(value)
      // Types without a number, such as fba_accumulator, have no id text.
      return kind === undefined ? number : `1.${kind}.${number}`
    },
  }
}

/** The id of an object of any kind. */
export const object_id_type: SerializerType<string | ObjectId> = {
  fromByteBuffer: b => ObjectId.fromByteBuffer(b),
  appendByteBuffer: (b, value) => ObjectId.fromString(required(value)).appendByteBuffer(b),
  fromObject: json => ObjectId.fromString(required(json)),
  toObject(value, { use_default } = {}) {
    return use_default && value === undefined ? '0.0.0' : String(ObjectId.fromString(required(value)))
  },
}

export interface Vote {
  readonly type: number
  readonly id: number
}

function toVote(value: unknown): Vote {
  const given = required(value, '(type vote_id)')
  const isPair = typeof given === 'object'
  const text = isPair ? `${required(member(given, 'type'), 'type')}:${required(member(given, 'id'), 'id')}` : given
  require_test(/^[0-9]+:[0-9]+$/, text, `vote_id format ${text}`)
  const [type, id] = String(text).split(':').map(Number)
  return {
    type: require_range(0, 0xff, required(type), `vote type ${text}`),
    id: require_range(0, 0xffffff, required(id), `vote id ${text}`),
  }
}

/** Vote id: the text "1:5", or its type and id. */
export const vote_id = {
  /** Bit masks of the two parts. */
  TYPE: 0x000000ff,
  ID: 0xffffff00,
  fromByteBuffer(b) {
    const bits = b.readUint(4)
    return { type: bits & 0xff, id: bits >>> 8 }
  },
  appendByteBuffer(b, value) {
    const { type, id } = toVote(value)
    b.writeUint(4, id * 256 + type)
  },
  fromObject: toVote,
  toObject(value, { use_default } = {}) {
    const { type, id } = use_default && value === undefined ? { type: 0, id: 0 } : toVote(value)
    return `${type}:${id}`
  },
  /** Compares the ids and ignores the types. */
  compare: (a, b) => toVote(a).id - toVote(b).id,
} as const satisfies SerializerType<string | Vote> & { TYPE: number; ID: number }

function toPublic(value: unknown): PublicKey {
  const given = required(value)
  return PublicKey.toPublic(given instanceof PublicKey ? given : String(given))
}

const orderOfKey = (value: unknown) => hex.encode(toPublic(value).toBlockchainAddress())

export const public_key: SerializerType<string | PublicKey> = {
  fromByteBuffer: b => fp.public_key(b),
  appendByteBuffer: (b, value) => fp.public_key(b, toPublic(value)),
  fromObject: toPublic,
  toObject(value, { use_default } = {}) {
    if (use_default && value === undefined) {
      return `${ChainConfig.address_prefix}859gxfnXyUriMgUeThh1fWv3oqcpLFyHa3TfFYC4PK2HqhToVM`
    }
    return typeof value === 'string' ? value : toPublic(value).toString()
  },
  compare: (a, b) => compareTexts(orderOfKey(a), orderOfKey(b)),
}

function toAddress(value: unknown): Address {
  const given = required(value)
  return given instanceof Address ? given : Address.fromString(String(given))
}

export const address: SerializerType<string | Address> = {
  fromByteBuffer: b => new Address(b.readBytes(20)),
  appendByteBuffer: (b, value) => b.writeBytes(toAddress(value).toBuffer()),
  fromObject: toAddress,
  toObject(value, { use_default } = {}) {
    if (use_default && value === undefined) return `${ChainConfig.address_prefix}664KmHxSuQyDsfwo4WEJvWpzg1QKdg67S`
    return toAddress(value).toString()
  },
  compare: (a, b) => compareTexts(String(a), String(b)),
}

function compareTexts(a: string, b: string): number {
  if (a === b) return 0
  return a < b ? -1 : 1
}

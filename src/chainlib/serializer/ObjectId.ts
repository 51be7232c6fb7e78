import type { ByteBuffer } from './ByteBuffer'
import { SerializerValidation } from './SerializerValidation'

const DB_MAX_INSTANCE_ID = 2 ** 48 - 1

export interface ObjectIdParts {
  readonly space: number
  readonly type: number
  readonly instance: number
}

/** Parses "1.2.17" as instance 17 of type 2 in space 1. Returns undefined if the text is not an object id. */
export function parseObjectId(text: string): ObjectIdParts | undefined {
  const match = /^(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)$/.exec(text)
  if (!match) return undefined
  const parts = { space: Number(match[1]), type: Number(match[2]), instance: Number(match[3]) }
  return fits(parts) ? parts : undefined
}

function fits({ space, type, instance }: ObjectIdParts): boolean {
  return isUint(space, 255) && isUint(type, 255) && isUint(instance, DB_MAX_INSTANCE_ID)
}

function isUint(value: number, max: number): boolean {
  return Number.isInteger(value) && value >= 0 && value <= max
}

/** Id of an object of any type. It fits into 64 bits: 8 for the space, 8 for the type, 48 for the instance. */
export class ObjectId implements ObjectIdParts {
  readonly space: number
  readonly type: number
  readonly instance: number

  constructor(space: number, type: number, instance: number) {
    this.space = space
    this.type = type
    this.instance = instance
    if (!fits(this)) throw new Error(`Invalid object id ${this}`)
  }

  static fromString(value: unknown): ObjectId {
    if (value instanceof ObjectId) return value
    const [text] = SerializerValidation.require_object_id(SerializerValidation.required(value, 'ObjectId'), 'ObjectId')
    const parts = parseObjectId(text)
    if (!parts) throw new Error(`Invalid object id ${text}`)
    return new ObjectId(parts.space, parts.type, parts.instance)
  }

  static fromLong(packed: bigint): ObjectId {
    return new ObjectId(
      Number(BigInt.asUintN(8, packed >> 56n)),
      Number(BigInt.asUintN(8, packed >> 48n)),
      Number(BigInt.asUintN(48, packed)),
    )
  }

  static fromByteBuffer(b: ByteBuffer): ObjectId {
    return ObjectId.fromLong(b.readUint64())
  }

  toLong(): bigint {
    return (BigInt(this.space) << 56n) | (BigInt(this.type) << 48n) | BigInt(this.instance)
  }

  appendByteBuffer(b: ByteBuffer): void {
    b.writeInt64(this.toLong())
  }

  toString(): string {
    return `${this.space}.${this.type}.${this.instance}`
  }
}

import type { ByteBuffer } from './ByteBuffer'
import { fits, type ObjectIdParts, parseObjectId } from './parseObjectId'
import { SerializerValidation } from './SerializerValidation'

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

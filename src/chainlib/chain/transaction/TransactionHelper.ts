import { type PrivateKey, Signature } from '../../ecc'
import { ObjectId } from '../../serializer/ObjectId'
import { ops } from '../../serializer/records'
import type { SerializerType, ToObjectOptions } from '../../serializer/Serializer'
import { requireNode, type WireTransaction } from '../ChainNode'

let unique_nonce_entropy: number | undefined

export const TransactionHelper = {
  /** Returns a new nonce for a memo: the time in milliseconds, then a byte that counts up from a random start. */
  unique_nonce_uint64(): string {
    unique_nonce_entropy =
      unique_nonce_entropy === undefined
        ? (crypto.getRandomValues(new Uint8Array(1))[0] ?? 0)
        : (unique_nonce_entropy + 1) % 256
    return String((BigInt(Date.now()) << 8n) | BigInt(unique_nonce_entropy))
  },

  /** Returns the JSON form. With `broadcast`, sends it and returns the reply, which comes before the inclusion. */
  to_json(tr: object, broadcast = false): WireTransaction | Promise<unknown> {
    const json = ops.signed_transaction.toObject(tr)
    if (!broadcast) return json
    console.info('... tr_object', JSON.stringify(json))
    return requireNode().network_api().exec('broadcast_transaction', [json])
  },

  /** Signs the bytes without a chain id. The chain does not accept such signatures. */
  signed_tr_json(tr: object, private_keys: readonly PrivateKey[]): WireTransaction {
    const bytes = ops.transaction.toBuffer(tr)
    const signatures = private_keys.map(key => Signature.signBuffer(bytes, key).toHex())
    return { ...ops.transaction.toObject(tr), signatures }
  },

  expire_in_min(min: number): number {
    return TransactionHelper.seconds_from_now(min * 60)
  },

  seconds_from_now(timeout_sec: number): number {
    return Math.round(Date.now() / 1000) + timeout_sec
  },

  /** Returns the JSON form of a record with defaults, and with marks on optional values. */
  template(name: string, { use_default = true, annotate = true }: ToObjectOptions = {}): unknown {
    return recordOf(name).toObject(undefined, { use_default, annotate })
  },

  new_operation(name: string): unknown {
    const record = recordOf(name)
    return record.fromObject(withoutGaps(record.toObject(undefined, { use_default: true })))
  },

  instance(id: string): string {
    return String(ObjectId.fromString(id).instance)
  },
}

function recordOf(name: string): SerializerType {
  const records: Readonly<Record<string, SerializerType>> = ops
  const record = Object.hasOwn(records, name) ? records[name] : undefined
  if (!record) throw new Error(`unknown serializer_operation_type ${name}`)
  return record
}

/** Removes undefined elements: the default of an `extensions` set contains one. */
function withoutGaps(json: unknown): unknown {
  if (Array.isArray(json)) return json.filter(element => element !== undefined).map(withoutGaps)
  if (typeof json !== 'object' || json === null) return json
  return Object.fromEntries(Object.entries(json).map(([name, value]) => [name, withoutGaps(value)]))
}

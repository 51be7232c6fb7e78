import { type OperationPair, operation } from '../../serializer/records/operations'
import type { WireOperation } from '../ChainNode'

/** Returns the JSON form of an operation. */
export function toWire(pair: OperationPair): WireOperation {
  const json = operation.toObject(pair)
  if (!isPair(json)) throw new Error(`not an operation: ${pair}`)
  return json
}

export function isPair(value: unknown): value is WireOperation {
  return Array.isArray(value) && typeof value[0] === 'number' && typeof value[1] === 'object' && value[1] !== null
}

import { Serializer } from '../Serializer'
import { array, static_variant } from '../types/containers'
import { object_id_type, protocol_id_type } from '../types/identifiers'
import { bytes, time_point_sec, uint16, uint32 } from '../types/scalars'
import { operation } from './operations'
import { asset, extensions } from './shared'

/** The signed part of a transaction. */
export const transaction = new Serializer('transaction', {
  ref_block_num: uint16,
  ref_block_prefix: uint32,
  expiration: time_point_sec,
  operations: array(operation),
  extensions,
})

export const signed_transaction = new Serializer('signed_transaction', {
  ...transaction.types,
  signatures: array(bytes(65)),
})

export const void_result = new Serializer('void_result', {})
const operation_result = static_variant([void_result, object_id_type, asset])

export const processed_transaction = new Serializer('processed_transaction', {
  ...signed_transaction.types,
  operation_results: array(operation_result),
})

export const block_header = new Serializer('block_header', {
  previous: bytes(20),
  timestamp: time_point_sec,
  witness: protocol_id_type('witness'),
  transaction_merkle_root: bytes(20),
  extensions,
})

export const signed_block_header = new Serializer('signed_block_header', {
  ...block_header.types,
  witness_signature: bytes(65),
})

export const signed_block = new Serializer('signed_block', {
  ...signed_block_header.types,
  transactions: array(processed_transaction),
})

/*
 * Decides whether a sent transaction is valid and carries out its operations. check turns unknown
 * input into an id, the wire form and operations whose signers have been checked; apply takes such
 * operations, charges their fees and returns one effect for each, in the same order.
 */
import type { IncludedTransaction, WireOperation, WireTransaction } from '@chainlib/chain/ChainNode'
import { msOfTime, nodeAmount } from './amounts.ts'
import { isAllowed } from './authority.ts'
import type { Blocks } from './Blocks.ts'
import { Bytes } from './Bytes.ts'
import type { Effect, Operation } from './defineOperation.ts'
import { encode, list, noExtensions, record, signature, time, uint16, uint32 } from './encode.ts'
import { acceptFee, payFee } from './fees.ts'
import type { Objects } from './Objects.ts'
import { operation, readOperation } from './operations.ts'
import { chainId } from './seed.ts'
import { hash, signerOf } from './signatures.ts'

type Unsigned = {
  readonly ref_block_num: number
  readonly ref_block_prefix: number
  readonly expiration: string
  readonly operations: readonly WireOperation[]
  readonly extensions: readonly never[]
}

/**
 * Shared by both encoders, so that they differ only in the signatures.
 */
const fields = {
  ref_block_num: uint16,
  ref_block_prefix: uint32,
  expiration: time,
  operations: list(operation),
  extensions: noExtensions,
}
/** Encodes the part of a transaction that is signed. */
export const unsigned = record<Unsigned>(fields)
const signed = record<Unsigned & { readonly signatures: readonly string[] }>({ ...fields, signatures: list(signature) })

/** An accepted transaction. */
export interface Transaction {
  readonly id: string
  readonly wire: WireTransaction
  readonly expiration: string
  readonly operations: readonly Operation[]
  readonly included: (notice: IncludedTransaction) => void
}

interface ChainState {
  /** After all pending transactions. */
  readonly objects: Objects
  readonly blocks: Blocks
  readonly isKnown: (id: string) => boolean
}

/** Checks a signed transaction. Throws the first reason why it is invalid. */
export function check(sent: unknown, { objects, blocks, isKnown }: ChainState): Omit<Transaction, 'included'> {
  const wire = normalizeAmounts(sent)
  // Encodes only to test the shape; the bytes are thrown away.
  if (!signed(wire, new Bytes())) throw new Error('not a transaction')
  const { signatures, ...rest } = wire
  const { expiration, ref_block_num, ref_block_prefix } = rest
  if (rest.operations.length === 0) throw new Error('no operations')

  // Measured from the head block's time, not from a clock. A lifetime of 0 has expired, while one
  // equal to the maximum still passes.
  const lifetime = msOfTime(expiration) - msOfTime(objects.need('2.1', '2.1.0').time)
  if (lifetime <= 0) throw new Error('the transaction has expired')
  if (lifetime > objects.need('2.0', '2.0.0').parameters.maximum_time_until_expiration * 1_000)
    throw new Error('the transaction expires too late')

  if (!blocks.has(ref_block_num, ref_block_prefix)) throw new Error('the transaction refers to no block of this chain')

  const bytes = encode(unsigned, rest)
  // The first 20 bytes of the hash, as 40 hex digits. Signatures are not part of it, so signing
  // the same content again gives the same id.
  const id = hash('sha256', bytes).toString('hex', 0, 20)
  if (isKnown(id)) throw new Error('the transaction is already known')

  // The chain id goes in front, so a signature made for another chain does not yield the signer's
  // key here.
  const digest = hash('sha256', Buffer.from(chainId, 'hex'), bytes)
  const keys = signatures.map(text => signerOf(Buffer.from(text, 'hex'), digest))
  if (new Set(keys).size < keys.length) throw new Error('a key has signed twice')

  const operations = rest.operations.map(readOperation)
  // Authorities are read before any operation is applied: keys set by one operation do not count
  // for a later one in the same transaction.
  for (const operation of operations) {
    if (!isAllowed(objects, operation, keys))
      throw new Error(
        `missing ${operation.byOwner ? 'owner' : 'active'} authority of ${operation.actor} for ${operation.name}`,
      )
    if (operation.extraKey !== undefined && !keys.includes(operation.extraKey))
      throw new Error(`missing signature of ${operation.extraKey} for ${operation.name}`)
  }
  return { id, wire, expiration, operations }
}

/** Charges the fees and applies the operations. Call it with a draft: a failure leaves changes behind. */
export function apply(objects: Objects, operations: readonly Operation[]): Effect[] {
  // All fees are accepted before the first operation runs. Then each operation pays and applies in
  // turn, so it sees what the earlier ones changed.
  for (const operation of operations) acceptFee(objects, operation)
  return operations.map(operation => {
    payFee(objects, operation)
    return operation.apply(objects)
  })
}

/** Replaces amounts in texts by numbers where the node uses numbers. */
function normalizeAmounts(sent: unknown): unknown {
  // stringify returns undefined for undefined, which parse cannot read, hence the 'null'. Only
  // whole numbers under the name amount are replaced: '100000' is, '1.5' stays a text.
  return JSON.parse(JSON.stringify(sent) ?? 'null', (name, value) =>
    name === 'amount' && typeof value === 'string' && /^-?\d+$/.test(value) ? nodeAmount(BigInt(value)) : value,
  )
}

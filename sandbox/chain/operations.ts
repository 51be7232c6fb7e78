import type { WireOperation } from '@chainlib/chain/ChainNode'
import { accountOperations } from './accountOperations.ts'
import { msOfTime } from './amounts.ts'
import { assetOperations } from './assetOperations.ts'
import { account, defineOperation, type Operation, type OperationDefinition } from './defineOperation.ts'
import { asset, type Encoder, encode, list, noExtensions, optional, record, time, uint32 } from './encode.ts'
import { marketOperations } from './marketOperations.ts'
import { fees } from './seed.ts'

const proposedOperations = list(record<{ readonly op: WireOperation }>({ op: (value, out) => operation(value, out) }))

/** Holds other operations, so it needs their table. The sandbox has no approvals: a proposal only expires. */
const proposal = defineOperation(
  'proposal_create',
  {
    fee: asset,
    fee_paying_account: account,
    expiration_time: time,
    proposed_ops: proposedOperations,
    review_period_seconds: optional(uint32),
    extensions: noExtensions,
  },
  {
    actor: ({ fee_paying_account }) => fee_paying_account,
    paidBytes: ({ proposed_ops }) => encode(proposedOperations, proposed_ops).length,
    proposed: ({ proposed_ops }) => proposed_ops.map(({ op }) => op),
    apply({ expiration_time, proposed_ops }, objects) {
      const operations = proposed_ops.map(({ op }) => readOperation(op))
      if (operations.length === 0) throw new Error('nothing is proposed')
      if (msOfTime(expiration_time) <= msOfTime(objects.need('2.1', '2.1.0').time))
        throw new Error('the proposal has already expired')
      const actorsOf = (byOwner: boolean) => [
        ...new Set(operations.filter(operation => operation.byOwner === byOwner).map(({ actor }) => actor)),
      ]
      const id = objects.newId('1.10')
      objects.put('1.10', {
        id,
        expiration_time,
        proposed_transaction: {
          ref_block_num: 0,
          ref_block_prefix: 0,
          expiration: expiration_time,
          operations: operations.map(({ wire }) => wire),
          extensions: [],
        },
        required_active_approvals: actorsOf(false),
        available_active_approvals: [],
        required_owner_approvals: actorsOf(true),
        available_owner_approvals: [],
        available_key_approvals: [],
      })
      return [1, id]
    },
  },
)

/** By operation id. */
const definitions = new Map<number, OperationDefinition>(
  [...accountOperations, ...marketOperations, ...assetOperations, proposal].map(definition => [
    Object.keys(fees).indexOf(definition.name),
    definition,
  ]),
)

/** Encodes an operation: its id, then its fields. */
export const operation: Encoder<WireOperation> = (value, out): value is WireOperation => {
  if (!Array.isArray(value) || typeof value[0] !== 'number') throw new Error('must be a pair of id and fields')
  const [id, fields]: readonly [number, unknown] = [value[0], value[1]]
  const { name, encode } = definitionOf(id)
  out.varint(id)
  try {
    return encode(fields, out)
  } catch (error) {
    throw new Error(`${name}: ${error instanceof Error ? error.message : error}`)
  }
}

export function readOperation(wire: WireOperation): Operation {
  return definitionOf(wire[0]).read(wire, readOperation)
}

function definitionOf(id: number): OperationDefinition {
  const definition = definitions.get(id)
  if (!definition) throw new Error(`this node takes no ${Object.keys(fees)[id] ?? `operation ${id}`}`)
  return definition
}

import { type ChainAmount, requireNode, type WireOperation } from '@chainlib/chain/ChainNode'
import { proposedIn } from '@chainlib/chain/transaction/proposals'
import { toWire } from '@chainlib/chain/transaction/toWire'
import { type OperationName, operationNames } from '@chainlib/serializer/ChainTypes'
import type { OperationInput } from '@chainlib/serializer/records'
import type { OperationPair } from '@chainlib/serializer/records/operations'
import { member } from '@chainlib/serializer/Serializer'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { CHAIN_ASSET_ID } from '@core/config'
import { UserError } from '@core/UserError'
import { chooseFees, type DueFee } from './chooseFees'
import { findKnown } from './findOnChain'
import { text } from './text'

/** Reads what the operations of a transaction cost. Each is followed by the operations that it proposes. */
export async function readDueFees(operations: readonly OperationPair[]): Promise<readonly DueFee[]> {
  const all = operations.map(toWire).flatMap(operation => [operation, ...proposedIn(operation[1])])
  const fees = await requireNode().db_api().exec('get_required_fees', [all, CHAIN_ASSET_ID])
  return all.map((operation, index) => {
    const fee = fees[index]
    if (!fee) throw new Error('The node did not price every operation')
    const { amount } = 'amount' in fee ? fee : fee[0]
    return { ...dueFee(operation), coreFee: Number(amount) }
  })
}

/** Returns the operations with each fee in an asset that its payer has. The amounts are left to `set_required_fees`. */
export async function withPayableFees(
  operations: readonly OperationPair[],
  due: readonly DueFee[],
): Promise<readonly OperationPair[]> {
  const fees = await findKnown(() => chooseFees(due))
  const isProposal = due.length > operations.length
  // An operation that is not in `spending` may bring in what its fee costs, and a proposal is carried out later.
  if (!isProposal && fees.some(({ isCovered }, index) => !isCovered && due[index]?.spent)) {
    throw new UserError(text('exchange.fee_unpayable'))
  }
  const assets = fees.map(fee => fee.asset_id).values()
  const pay = (fields: object) => ({ ...fields, fee: { amount: 0, asset_id: assets.next().value } })
  return operations.map(operation => {
    const [id, fields] = operation
    const paid = pay(fields)
    const proposed = proposedIn(toWire(operation)[1])
    if (proposed.length === 0) return [id, paid]
    return [id, { ...paid, proposed_ops: proposed.map(([inner, its]) => ({ op: [inner, pay(its)] })) }]
  })
}

type Spending = { readonly [Name in OperationName]?: (fields: OperationInput<Name>) => DueFee['spent'] }

const units = ({ amount, asset_id }: { amount: ChainAmount; asset_id: string | number }, sign = 1n) => ({
  asset_id: String(asset_id),
  amount: sign * toBigInt(amount),
})

/** What operations take from the account that pays their fee. The others can also add to its balances. */
const spending: Spending = {
  transfer: ({ amount }) => [units(amount)],
  limit_order_create: ({ amount_to_sell }) => [units(amount_to_sell)],
  // What is borrowed can be sold by the next operation.
  call_order_update: ({ delta_collateral, delta_debt }) => [units(delta_collateral), units(delta_debt, -1n)],
  asset_reserve: ({ amount_to_reserve }) => [units(amount_to_reserve)],
  asset_fund_fee_pool: ({ amount }) => [units({ amount, asset_id: CHAIN_ASSET_ID })],
  account_create: () => [],
  account_update: () => [],
  account_upgrade: () => [],
}

function dueFee([id, fields]: WireOperation): Omit<DueFee, 'coreFee'> {
  const name = operationNames[id]
  const spentBy = name && spending[name]
  return {
    // The first account that an operation names pays for it.
    payer: String(Object.values(fields).find(value => /^1\.2\.\d+$/.test(String(value)))),
    wish: String(member(fields['fee'], 'asset_id')),
    // The id determines the type of the fields, which the compiler cannot derive.
    spent: spentBy?.(fields as never),
  }
}

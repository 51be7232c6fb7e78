import { ANSWER_MS, type ChainAmount, requireNode, type WireOperation } from '@chainlib/chain/ChainNode'
import { proposedIn } from '@chainlib/chain/transaction/proposals'
import { toWire } from '@chainlib/chain/transaction/toWire'
import { type OperationName, operationNames } from '@chainlib/serializer/ChainTypes'
import type { OperationInput } from '@chainlib/serializer/records'
import type { OperationPair } from '@chainlib/serializer/records/operations'
import { member } from '@chainlib/serializer/Serializer'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { CHAIN_ASSET_ID } from '@core/config'
import { UserError } from '@core/UserError'
import { format_asset } from '@domain/money/formatNumber'
import { type ChosenFee, chooseFees, type DueFee, readAheadForFees } from './chooseFees'
import { findAsset, findKnown } from './findOnChain'
import { text } from './text'

/** Fees that are worth far more than the chain asks for, as texts: "480 BTS". */
export interface CoarseFee {
  readonly worth: string
  readonly usual: string
}

/** From this many times the usual fee on, the confirm dialog says what it is worth. */
const FAR_MORE = 10

/** How often a proposal is priced again. Once is nearly always enough. */
const ROUNDS = 5

/**
 * Reads what the operations of a transaction cost, in the chain's own asset and in the one that each of them wishes. Each is
 * followed by the operations that it proposes.
 */
export async function readDueFees(operations: readonly OperationPair[]): Promise<readonly DueFee[]> {
  const all = operations.map(toWire).flatMap(operation => [operation, ...proposedIn(operation[1])])
  const due = all.map(dueFee)
  const assets = [...new Set([CHAIN_ASSET_ID, ...due.map(({ wish }) => wish)])]
  readAheadForFees(due)
  const prices = await Promise.all(
    assets.map(asset => {
      const fees = readFees(all, asset)
      // The node refuses an asset without an exchange rate, in which no fee can be paid.
      return asset === CHAIN_ASSET_ID ? fees : fees.catch(() => [])
    }),
  )
  return due.map((fee, index) => {
    const coreFee = prices[0]?.[index]
    if (coreFee === undefined) throw new Error('The node did not price every operation')
    return { ...fee, coreFee, wishedFee: prices[assets.indexOf(fee.wish)]?.[index] }
  })
}

async function readFees(operations: readonly WireOperation[], asset: string): Promise<readonly number[]> {
  const fees = await requireNode().db_api().exec('get_required_fees', [operations, asset], ANSWER_MS)
  return fees.map(fee => Number('amount' in fee ? fee.amount : fee[0].amount))
}

/**
 * Returns the operations with the fees that `chooseFees` has chosen: neither node nor library changes them any more. Throws if a
 * payer cannot pay them.
 */
export async function withPayableFees(
  operations: readonly OperationPair[],
  due: readonly DueFee[],
  rounds = ROUNDS,
): Promise<{ readonly operations: readonly OperationPair[]; readonly coarseFee: CoarseFee | undefined }> {
  const fees = await findKnown(() => chooseFees(due))
  const isProposal = due.length > operations.length
  // An operation that is not in `spending` may bring in what its fee costs, and a proposal is carried out later.
  if (!isProposal && fees.some(({ isCovered }, index) => !isCovered && due[index]?.spent)) {
    throw new UserError(text('exchange.fee_unpayable'))
  }
  const chosen = fees.values()
  const pay = (fields: object) => {
    const { amount, asset_id } = chosen.next().value ?? {}
    return { ...fields, fee: { amount, asset_id } }
  }
  const paid = operations.map((operation): OperationPair => {
    const [id, fields] = operation
    const own = pay(fields)
    const proposed = proposedIn(toWire(operation)[1])
    if (proposed.length === 0) return [id, own]
    return [id, { ...own, proposed_ops: proposed.map(([inner, its]) => ({ op: [inner, pay(its)] })) }]
  })
  // A proposal costs by its size, and the ids of assets differ in length.
  if (isProposal && fees.some(({ asset_id }, index) => asset_id !== due[index]?.wish)) {
    // The choice does not settle if no balance covers what the node requires, but the rates of the cache say otherwise.
    if (rounds === 0) throw new UserError(text('exchange.fee_unpayable'))
    return withPayableFees(paid, await readDueFees(paid), rounds - 1)
  }
  return { operations: paid, coarseFee: await coarseFee(fees, due) }
}

async function coarseFee(fees: readonly ChosenFee[], due: readonly DueFee[]): Promise<CoarseFee | undefined> {
  const worth = fees.reduce((sum, fee) => sum + fee.worth, 0)
  const usual = due.reduce((sum, { coreFee }) => sum + coreFee, 0)
  if (usual === 0 || worth < FAR_MORE * usual) return undefined
  const core = await findAsset(CHAIN_ASSET_ID)
  const inCore = (units: number) => format_asset(units, core, false, false)
  return { worth: inCore(worth), usual: inCore(usual) }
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

/** Returns the account that pays the fee of an operation: the first one that it names. */
export function payerOf([, fields]: WireOperation): string {
  return String(Object.values(fields).find(value => /^1\.2\.\d+$/.test(String(value))))
}

function dueFee(operation: WireOperation): Omit<DueFee, 'coreFee'> {
  const [id, fields] = operation
  const name = operationNames[id]
  const spentBy = name && spending[name]
  return {
    payer: payerOf(operation),
    wish: String(member(fields['fee'], 'asset_id')),
    // The id determines the type of the fields, which the compiler cannot derive.
    spent: spentBy?.(fields as never),
  }
}

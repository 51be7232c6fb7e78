import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { OperationName } from '@chainlib/serializer/ChainTypes'
import { defaultFeeAsset } from '@core/config'
import { UserError } from '@core/UserError'
import { estimateFee } from '@domain/money/fees'
import { type ChosenFee, chooseFees, type DueFee } from './chooseFees'
import { findKnown } from './findOnChain'
import { text } from './text'

/** What a form knows of the operation that it will send. */
export interface PlannedOperation extends Pick<DueFee, 'spent'> {
  /** Id of the account that pays. Undefined until it is known. */
  readonly payer: string | undefined
  /** Id of the asset to pay in, if the account can. Default: that of payments. */
  readonly wish?: string
  readonly memo?: string | undefined
}

/** Estimates the fee of an operation, in the asset that will pay it. Undefined while the chain cache does not know enough. */
export function plannedFee(
  name: OperationName,
  { payer = '', wish = defaultFeeAsset[0], memo, spent }: PlannedOperation,
): ChosenFee | undefined {
  const globals = ChainStore.getObject('2.0.0')
  return globals ? chooseFees([{ payer, wish, spent, coreFee: estimateFee(name, globals, memo) }])?.[0] : undefined
}

/**
 * Returns what a payment or an order can take of a balance: all of it, or what its fee leaves. An account with open orders, also
 * this one, keeps what cancelling one of them costs, if it has nothing else to pay that with. Undefined while the chain cache does
 * not know enough.
 */
export function spendable(
  name: 'transfer' | 'limit_order_create',
  balance: bigint,
  asset_id: string,
  planned: Omit<PlannedOperation, 'spent'>,
): bigint | undefined {
  const fee = plannedFee(name, planned)
  const { payer } = planned
  const cancelling = fee && plannedFee('limit_order_cancel', { payer, spent: [{ asset_id, amount: balance }, fee] })
  if (!cancelling) return undefined
  const hasOrders = name === 'limit_order_create' || !!ChainStore.getAccount(payer)?.orders.size
  const cost = [fee, ...(hasOrders && !cancelling.isCovered ? [cancelling] : [])].reduce(
    (sum, { asset_id: id, amount }) => (id === asset_id ? sum + amount : sum),
    0n,
  )
  return balance > cost ? balance - cost : 0n
}

/** Like `plannedFee`, but waits until the chain cache knows enough. */
export function findPlannedFee(name: OperationName, planned: PlannedOperation): Promise<ChosenFee> {
  return findKnown(() => plannedFee(name, planned))
}

/** Throws a `UserError` if the payer cannot pay the fee of an operation besides what it spends. */
export async function requireFee(name: OperationName, planned: PlannedOperation): Promise<void> {
  const { isCovered } = await findPlannedFee(name, planned)
  if (!isCovered) throw new UserError(text('exchange.fee_unpayable'))
}

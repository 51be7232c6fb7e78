import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { OperationName } from '@chainlib/serializer/ChainTypes'
import { defaultFeeAsset } from '@core/config'
import { UserError } from '@core/UserError'
import { getAssetName } from '@domain/money/assetName'
import { estimateFee } from '@domain/money/fees'
import { trimmedAmount } from '@domain/money/formatNumber'
import { type ChosenFee, chooseFees, type DueFee } from './chooseFees'
import { findAsset, findKnown } from './findOnChain'
import { text } from './text'

/** What a form knows of the operation that it will send. */
export interface PlannedOperation extends Pick<DueFee, 'spent'> {
  /** Id of the account that pays. Undefined until it is known. */
  readonly payer: string | undefined
  /** Id of the asset to pay in, if the account can. Default: that of payments. */
  readonly wish?: string
  readonly memo?: string | undefined
  /** An operation that the same transaction carries out before it, with a fee of its own in the same asset. */
  readonly first?: OperationName
}

/**
 * Estimates the fee of an operation and of the one before it, in the asset that will pay them. Undefined while the chain cache does
 * not know enough.
 */
export function plannedFee(
  name: OperationName,
  { payer = '', wish = defaultFeeAsset[0], memo, spent, first }: PlannedOperation,
): ChosenFee | undefined {
  const globals = ChainStore.getObject('2.0.0')
  if (!globals) return undefined
  const coreFee = estimateFee(name, globals, memo) + (first ? estimateFee(first, globals) : 0)
  return chooseFees([{ payer, wish, spent, coreFee }])?.[0]
}

/**
 * Like `plannedFee` for a limit order. Covered only if the payer can also pay the fee for cancelling the order: without it, what
 * the order sells would be stuck.
 */
export function plannedOrderFee(planned: PlannedOperation): ChosenFee | undefined {
  const placing = plannedFee('limit_order_create', planned)
  const cancelling = placing && cancellingFee(planned, placing)
  return cancelling && { ...placing, isCovered: placing.isCovered && cancelling.isCovered }
}

/** Estimates the fee for cancelling an order after another operation of the payer, which costs `fee`. */
function cancellingFee({ payer, spent = [] }: PlannedOperation, fee: ChosenFee): ChosenFee | undefined {
  return plannedFee('limit_order_cancel', { payer, spent: [...spent, fee] })
}

/**
 * Returns what a payment or an order can take of a balance: all of it, or what its fee leaves. If the account has open orders then,
 * it keeps the fee for cancelling one of them, unless another balance covers that. Undefined while the chain cache does not know
 * enough.
 */
export function spendable(
  name: 'transfer' | 'limit_order_create',
  balance: bigint,
  asset_id: string,
  planned: Omit<PlannedOperation, 'spent'>,
): bigint | undefined {
  const fee = plannedFee(name, planned)
  const cancelling = fee && cancellingFee({ ...planned, spent: [{ asset_id, amount: balance }] }, fee)
  if (!cancelling) return undefined
  const hasOrders = name === 'limit_order_create' || !!ChainStore.getAccount(planned.payer)?.orders.size
  const cost = [fee, ...(hasOrders && !cancelling.isCovered ? [cancelling] : [])].reduce(
    (sum, { asset_id: id, amount }) => (id === asset_id ? sum + amount : sum),
    0n,
  )
  return balance > cost ? balance - cost : 0n
}

/** Throws a `UserError` if the payer cannot pay the fee of an operation besides what it spends. */
export async function requireFee(name: OperationName, planned: PlannedOperation): Promise<void> {
  const { isCovered, asset_id, amount } = await findKnown(() => plannedFee(name, planned))
  if (isCovered) return
  const asset = await findAsset(asset_id)
  throw new UserError(`${text('exchange.fee_unpayable')} (${trimmedAmount(amount, asset)} ${getAssetName(asset)})`)
}

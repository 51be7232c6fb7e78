import type { OperationName } from '@chainlib/serializer/ChainTypes'
import { defaultFeeAsset } from '@core/config'
import { useAnswer, useAsset, useChainObject } from '@domain/live/useChainObject'
import { fromChainAmount } from '@domain/money/decimal'
import { estimateFee, feeIn } from '@domain/money/fees'
import { type PlannedOperation, plannedFee } from './plannedFee'

export interface ShownFee {
  /** In whole units, without the part for a memo. Empty while it is not known. */
  readonly fee: string
  /** Id of the asset that `fee` counts in. */
  readonly feeAsset: string
}

/** Estimates the fee of an operation, in the asset that will pay it or in `wanted`, the id of another one. */
export function useFee(name: OperationName, planned: PlannedOperation, wanted?: string): ShownFee {
  const { payer, wish = defaultFeeAsset[0], memo, spent = [], first } = planned
  const amounts = spent.flatMap(({ asset_id, amount }) => [asset_id, amount])
  const question = [first, name, payer, wish, memo, ...amounts].join()
  const paidIn = useAnswer(question, () => plannedFee(name, planned)?.asset_id) ?? wish
  const asset = useAsset(wanted ?? paidIn)
  const globals = useChainObject('2.0.0')
  const unitsOf = (operation: OperationName | undefined) =>
    asset && globals && operation ? feeIn(asset, estimateFee(operation, globals)) : undefined
  const units = unitsOf(name)
  return {
    fee: asset && units !== undefined ? fromChainAmount(units + (unitsOf(first) ?? 0), asset.precision) : '',
    feeAsset: asset?.id ?? paidIn,
  }
}

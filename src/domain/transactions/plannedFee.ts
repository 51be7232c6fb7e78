import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { OperationName } from '@chainlib/serializer/ChainTypes'
import { estimateFee } from '@domain/money/fees'
import { type ChosenFee, chooseFees, type DueFee } from './chooseFees'
import { findKnown } from './findOnChain'

/** What a form knows of the operation that it will send. */
export interface PlannedOperation extends Omit<DueFee, 'coreFee' | 'payer'> {
  /** Id of the account that pays. Undefined until it is known. */
  readonly payer: string | undefined
  readonly memo?: string | undefined
}

/** Estimates the fee of an operation, in the asset that will pay it. Undefined while the chain cache does not know enough. */
export function plannedFee(name: OperationName, { payer = '', memo, ...due }: PlannedOperation): ChosenFee | undefined {
  const globals = ChainStore.getObject('2.0.0')
  return globals ? chooseFees([{ ...due, payer, coreFee: estimateFee(name, globals, memo) }])?.[0] : undefined
}

/** Like `plannedFee`, but waits until the chain cache knows enough. */
export function findPlannedFee(name: OperationName, planned: PlannedOperation): Promise<ChosenFee> {
  return findKnown(() => plannedFee(name, planned))
}

import type { ChainAsset } from '@chainlib/chain/objects'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import { CHAIN_ASSET_ID, defaultFeeAsset } from '@core/config'
import { chooseFeeAsset } from './chooseFeeAsset'
import { encodeMemo, memoKeyFor, unlockMemoKey } from './encodeMemo'
import { findAccount, findAsset } from './findOnChain'
import type { AppendParams, NewOperation, Outcome } from './operations'
import { paymentText } from './paymentText'
import { requireExisting } from './requireExisting'
import { type SendOptions, sendOperations } from './sendOperations'

export interface TransferRequest {
  /** Accounts by id or name. */
  readonly from_account: string
  readonly to_account: string
  /** Amount in smallest units. */
  readonly amount: bigint
  /** Id or symbol of the asset. */
  readonly asset: string
  readonly memo?: string
  /** Makes the payment a proposal that this account pays for. */
  readonly propose_account?: string
  readonly appendParams?: AppendParams
  readonly beforeSending?: SendOptions['beforeSending']
  readonly signal?: SendOptions['signal']
}

/** Returns the id of the asset that transfers usually pay their fee in, given the first of `defaultFeeAsset`. */
export function transferFeeAsset(preferred: ChainAsset): string {
  const { base, quote } = preferred.options.core_exchange_rate
  // A rate of the chain's asset against itself means that the asset has no rate.
  return base.asset_id === CHAIN_ASSET_ID && quote.asset_id === CHAIN_ASSET_ID ? CHAIN_ASSET_ID : preferred.id
}

/** Sends a payment. `onChecked` is called when the confirm dialog opens, so that the caller can close its own sheet. */
export async function sendTransfer(request: TransferRequest, onChecked?: () => void): Promise<Outcome> {
  const { from_account, to_account, amount, memo, propose_account, appendParams, beforeSending, signal } = request
  const [from, to, proposer, asset, feeAsset] = await Promise.all([
    findAccount(from_account),
    findAccount(to_account),
    propose_account ? findAccount(propose_account) : undefined,
    findAsset(request.asset),
    findAsset(defaultFeeAsset[0]),
  ])
  const memoKey = memoKeyFor(to, memo)
  requireExisting(amount, asset)
  if (signal?.aborted) return 'cancelled'
  if (memo && memoKey && !(await unlockMemoKey(proposer ?? from))) return 'cancelled'

  const sent = { amount, asset_id: asset.id }
  const transfer = {
    // An account that has only received other coins can send them all the same.
    fee: { amount: 0, asset_id: await chooseFeeAsset(from, 'transfer', transferFeeAsset(feeAsset), sent) },
    from: from.id,
    to: to.id,
    amount: sent,
    ...(memo && memoKey && { memo: encodeMemo(proposer ?? from, memoKey, memo) }),
  }
  const operation: NewOperation = proposer
    ? [
        'proposal_create',
        {
          fee_paying_account: proposer.id,
          proposed_ops: [{ op: [ChainTypes.operations.number('transfer'), transfer] }],
        },
      ]
    : ['transfer', transfer]
  const result = proposer ? undefined : paymentText(transfer, appendParams, memo)
  return sendOperations([operation], { appendParams, result, beforeSending, signal, onConfirming: onChecked })
}

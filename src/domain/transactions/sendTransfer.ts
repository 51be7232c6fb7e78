import type { ChainAsset } from '@chainlib/chain/objects'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import { CHAIN_ASSET_ID, defaultFeeAsset } from '@core/config'
import { encodeMemo, memoKeyFor, unlockMemoKey } from './encodeMemo'
import { findAccount, findAsset } from './findOnChain'
import type { AppendParams, NewOperation, Outcome } from './operations'
import { requireExisting } from './requireExisting'
import { sendOperations } from './sendOperations'

export interface TransferRequest {
  /** Accounts by id or name. */
  readonly from_account: string
  readonly to_account: string
  /** In smallest units. */
  readonly amount: bigint
  /** Id or symbol. */
  readonly asset: string
  readonly memo?: string
  /** Makes the payment a proposal that this account pays for. */
  readonly propose_account?: string
  readonly appendParams?: AppendParams
}

/** Takes the first of `defaultFeeAsset`, answers the id that transfers pay their fee in. */
export function transferFeeAsset(preferred: ChainAsset): string {
  const { base, quote } = preferred.options.core_exchange_rate
  // A rate of the core asset against itself says that the asset has none.
  return base.asset_id === CHAIN_ASSET_ID && quote.asset_id === CHAIN_ASSET_ID ? CHAIN_ASSET_ID : preferred.id
}

/** `onChecked`: all is right and the confirm dialog opens, so the caller's own sheet may close. */
export async function sendTransfer(request: TransferRequest, onChecked?: () => void): Promise<Outcome> {
  const { from_account, to_account, amount, memo, propose_account, appendParams } = request
  const [from, to, proposer, asset, feeAsset] = await Promise.all([
    findAccount(from_account),
    findAccount(to_account),
    propose_account ? findAccount(propose_account) : undefined,
    findAsset(request.asset),
    findAsset(defaultFeeAsset[0]),
  ])
  const memoKey = memoKeyFor(to, memo)
  requireExisting(amount, asset)
  if (memo && memoKey && !(await unlockMemoKey(proposer ?? from))) return 'cancelled'

  const transfer = {
    fee: { amount: 0, asset_id: transferFeeAsset(feeAsset) },
    from: from.id,
    to: to.id,
    amount: { amount, asset_id: asset.id },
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
  return sendOperations([operation], { appendParams, onConfirming: onChecked })
}

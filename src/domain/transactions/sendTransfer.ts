import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import { defaultFeeAsset } from '@core/config'
import { encodeMemo, memoKeyFor, unlockMemoKey } from './encodeMemo'
import { findAccount, findAsset } from './findOnChain'
import type { NewOperation, PaymentEnd, Tap } from './operations'
import { paymentText } from './paymentText'
import { requireExisting } from './requireExisting'
import { type SendOptions, sendOperations } from './sendOperations'

export interface TransferRequest extends Tap, Pick<SendOptions, 'appendParams' | 'beforeSending' | 'onConfirming'> {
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
}

export async function sendTransfer(request: TransferRequest): Promise<PaymentEnd> {
  const { from_account, to_account, amount, asset: idOrSymbol, memo, propose_account, ...options } = request
  const { signal, appendParams } = options
  const [from, to, proposer, asset] = await Promise.all([
    findAccount(from_account),
    findAccount(to_account),
    propose_account ? findAccount(propose_account) : undefined,
    findAsset(idOrSymbol),
  ])
  const memoKey = memoKeyFor(to, memo)
  requireExisting(amount, asset)
  if (signal?.aborted) return { outcome: 'cancelled' }
  if (memo && memoKey && !(await unlockMemoKey(proposer ?? from))) return { outcome: 'cancelled' }

  const transfer = {
    fee: { amount: 0, asset_id: defaultFeeAsset[0] },
    from: from.id,
    to: to.id,
    amount: { amount, asset_id: asset.id },
    // Read again: the account may have got another memo key during the question.
    ...(memo && memoKey && { memo: encodeMemo(await findAccount((proposer ?? from).id), memoKey, memo) }),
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
  const outcome = await sendOperations([operation], { ...options, result })
  return { outcome, result: outcome === 'included' ? result : undefined }
}

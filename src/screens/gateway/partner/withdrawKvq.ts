import { UserError } from '@core/UserError'
import { amountError } from '@domain/money/amountRules'
import { fromChainAmount } from '@domain/money/decimal'
import type { PaymentEnd, Tap } from '@domain/transactions/operations'
import { requireTerms } from '@domain/transactions/requireTerms'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import type { Withdrawal } from '../withdrawCoin'
import { kvqLimits } from './kvqRules'
import { type KvqTerms, payoutOf, readKvqTerms } from './kvqTerms'
import type { KvqCoin } from './partnerGateway'

/**
 * Pays KVQ to the partner's account for this coin, which pays the coin out at the address that the memo names, on no worse terms
 * than `shown`. After `signal` has aborted, the user is not asked to confirm a payment any more.
 */
export async function withdrawKvq(
  { account, asset, address, amount }: Withdrawal,
  coin: KvqCoin,
  shown: KvqTerms,
  tap: Tap,
): Promise<PaymentEnd> {
  const paid = fromChainAmount(amount, asset.precision)
  const check = async () => {
    const terms = await readKvqTerms(coin)
    const error = amountError(paid, { limits: kvqLimits(terms.rate) })
    if (error !== undefined) throw new UserError(error)
    requireTerms(payoutOf(paid, shown), payoutOf(paid, terms))
    return terms
  }
  // The form may have been open for long.
  const { gate } = await check()
  return sendTransfer({
    from_account: account,
    to_account: gate.intermediateAccount,
    amount,
    asset: asset.id,
    memo: `${coin}:${address}`,
    appendParams: { type: 'withdrawal', address, coin },
    beforeSending: async () => {
      await check()
    },
    ...tap,
  })
}

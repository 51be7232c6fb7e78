import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { amountError } from '@domain/money/amountRules'
import { fromChainAmount } from '@domain/money/decimal'
import type { Outcome } from '@domain/transactions/operations'
import { sendTransfer } from '@domain/transactions/sendTransfer'
import type { Withdrawal } from '../withdrawCoin'
import { kvqLimits } from './kvqRules'
import { type KvqCoin, partnerGateway } from './partnerGateway'
import { readRate } from './readRate'

/**
 * Pays KVQ to the partner's account for this coin, which pays the coin out at the address that the memo names. After `signal`
 * has aborted, the user is not asked to confirm a payment any more.
 */
export async function withdrawKvq(
  { account, asset, address, amount }: Withdrawal,
  coin: KvqCoin,
  signal?: AbortSignal,
): Promise<Outcome> {
  const { coinType, intermediateAccount } = await partnerGateway.gateInfo(coin)
  // Each coin has an account of its own. The partner could not assign the payment at another one.
  if (coinType !== coin) throw new UserError(text('app.service_unreadable'))
  return sendTransfer({
    from_account: account,
    to_account: intermediateAccount,
    amount,
    asset: asset.id,
    memo: `${coin}:${address}`,
    appendParams: { type: 'withdrawal', address },
    beforeSending: async () => {
      const limits = kvqLimits(await readRate(coin))
      const error = amountError(fromChainAmount(amount, asset.precision), { limits })
      if (error !== undefined) throw new UserError(error)
    },
    signal,
  })
}

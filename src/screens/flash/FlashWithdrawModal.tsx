import { apiConfig, productAssets } from '@core/config'
import { decimal, orNull } from '@core/schema'
import { type OutsideTerms, OutsideWithdrawal } from '@domain/products/OutsideWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { SafeHtml } from '@ui/messages/SafeHtml'
import * as v from 'valibot'
import { markup, useText } from './text'
import { balanceList, useFlashBalances } from './useFlashBalances'

const withdrawal: Endpoint<unknown> = {
  path: apiConfig.withdraw,
  data: v.unknown(),
  code1Only: true,
  shownBy: balanceList,
}

const withdrawLimits: Endpoint<OutsideTerms> = {
  path: apiConfig.withdrawLimit,
  data: v.pipe(
    v.object({ withdrawLimit: orNull(decimal), withdrawFree: orNull(decimal) }),
    // The fee is a share of the amount.
    v.transform(({ withdrawLimit, withdrawFree }) => ({
      withdrawMinAmount: withdrawLimit,
      gateFee: withdrawFree,
      gateFeeType: 1,
    })),
  ),
  code1Only: true,
}

/** Withdrawal of ZDV from the flash wallet to an address outside the chain. */
export default function FlashWithdrawModal() {
  useText()
  const read = useFlashBalances()
  const { data: balances, outcome } = read
  const wallet = balances?.find(({ assetSymbol }) => assetSymbol === productAssets.ZDV.symbol)
  if (outcome && !balances) return <ReadAgain {...read} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      terms={{ endpoint: withdrawLimits, query: { symbol: productAssets.ZDV.symbol } }}
      unit="ZDV"
      balance={wallet ? wallet.balance : balances && 0}
      read={read}
      explanation={amountLimit => (
        <SafeHtml hasAmounts html={markup('webapp.account.flash.explanation2', { amountLimit })} />
      )}
      wallet="/account/flashExchange"
      restMs={3000}
    />
  )
}

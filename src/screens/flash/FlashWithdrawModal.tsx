import { apiConfig, productAssets } from '@core/config'
import { decimal, orNull } from '@core/schema'
import { gatewayFeeText } from '@domain/money/gatewayFee'
import { plainNumber } from '@domain/money/plainNumber'
import { OutsideWithdrawal } from '@domain/products/OutsideWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { SafeHtml } from '@ui/messages/SafeHtml'
import * as v from 'valibot'
import { markup, useText } from './text'
import { useFlashBalances } from './useFlashBalances'

const withdrawal: Endpoint<unknown> = { path: apiConfig.withdraw, data: v.unknown(), code1Only: true }

/** Values until the service has answered. */
const unknown = { withdrawLimit: '0', withdrawFree: '0.012' }

const limits = v.object({
  withdrawLimit: orNull(decimal),
  /** The fee, as a share of the amount. */
  withdrawFree: orNull(decimal),
})
const withdrawLimits: Endpoint<v.InferOutput<typeof limits>> = {
  path: apiConfig.withdrawLimit,
  data: limits,
  code1Only: true,
}

/** Withdrawal of ZDV from the flash wallet to an address outside the chain. */
export default function FlashWithdrawModal() {
  useText()
  const { data: balances, outcome, reload } = useFlashBalances()
  const { data: { withdrawLimit, withdrawFree } = unknown } = useServiceRead(withdrawLimits, {
    symbol: productAssets.ZDV.symbol,
  })
  const wallet = balances?.find(({ assetSymbol }) => assetSymbol === productAssets.ZDV.symbol)
  if (outcome && !balances) return <ReadAgain outcome={outcome} reload={reload} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      unit="ZDV"
      balance={wallet ? wallet.balance : balances && 0}
      minimum={withdrawLimit ?? 0}
      fee={gatewayFeeText({ gateFee: withdrawFree, gateFeeType: 1 })}
      explanation={
        <SafeHtml
          hasAmounts
          html={markup('webapp.account.flash.explanation2', { amountLimit: plainNumber(withdrawLimit) })}
        />
      }
      wallet="/account/flashExchange"
      restMs={3000}
    />
  )
}

import { apiConfig } from '@core/config'
import { decimal, orNull } from '@core/schema'
import { percentText } from '@domain/money/percentText'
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

/** Until the service has answered. */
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
  const { data: { withdrawLimit, withdrawFree } = unknown } = useServiceRead(withdrawLimits, { symbol: 'ZORB.ZDV' })
  const wallet = balances?.find(({ assetSymbol }) => assetSymbol === 'ZORB.ZDV')
  if (outcome && !balances) return <ReadAgain outcome={outcome} reload={reload} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      unit="ZDV"
      balance={wallet ? wallet.balance : balances && 0}
      least={withdrawLimit ?? 0}
      fee={withdrawFree === null ? undefined : percentText(withdrawFree)}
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

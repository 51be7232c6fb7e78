import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { percentText } from '@domain/money/percentText'
import { OutsideWithdrawal } from '@domain/products/OutsideWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { LoadAgain } from '@ui/LoadAgain'
import { SafeHtml } from '@ui/messages/SafeHtml'
import * as v from 'valibot'
import { markup, useText } from './text'
import { useFlashBalances } from './useFlashBalances'

const withdrawal: Endpoint<unknown> = { path: apiConfig.withdraw, data: v.unknown(), code1Only: true }

/** Until the service has answered. */
const unknown = { withdrawLimit: '0', withdrawFree: '0.012' }

const limits = v.object({
  withdrawLimit: v.nullish(textual, unknown.withdrawLimit),
  /** The fee, as a share of the amount. */
  withdrawFree: v.nullish(textual, unknown.withdrawFree),
})
const withdrawLimits: Endpoint<v.InferOutput<typeof limits>> = {
  path: apiConfig.withdrawLimit,
  data: limits,
  code1Only: true,
}

/** Pays ZDV from the flash wallet to an address outside the chain. */
export default function FlashWithdrawModal() {
  useText()
  const { data: balances, outcome, reload } = useFlashBalances()
  const { data: { withdrawLimit, withdrawFree } = unknown } = useServiceRead(withdrawLimits, { symbol: 'ZORB.ZDV' })
  if (outcome && !balances) return <LoadAgain onRetry={reload} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      unit="ZDV"
      balance={balances && (balances.find(({ assetSymbol }) => assetSymbol === 'ZORB.ZDV')?.balance ?? 0)}
      least={withdrawLimit}
      fee={percentText(withdrawFree)}
      explanation={<SafeHtml html={markup('webapp.account.flash.explanation2', { amountLimit: withdrawLimit })} />}
      wallet="/account/flashExchange"
      restMs={3000}
    />
  )
}

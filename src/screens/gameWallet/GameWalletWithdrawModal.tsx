import { apiConfig } from '@core/config'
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
import { useGameWallet } from './useGameWallet'

const withdrawal: Endpoint<unknown> = { path: apiConfig.rmcWithdraw, data: v.unknown() }

/** Values until the service has answered. */
const unknown = { withdrawMinAmount: '0', gateFee: '0.012', gateFeeType: undefined }

const limits = v.object({
  withdrawMinAmount: orNull(decimal),
  gateFee: orNull(decimal),
  gateFeeType: v.unknown(),
})
const withdrawLimits: Endpoint<v.InferOutput<typeof limits>> = {
  path: apiConfig.rmcLimit,
  data: limits,
  code1Only: true,
}

/** Withdrawal from the game wallet to an address outside the chain. */
export default function GameWalletWithdrawModal() {
  useText()
  const { data: wallet, outcome, reload } = useGameWallet()
  const { data: terms = unknown } = useServiceRead(withdrawLimits)
  if (outcome && !wallet) return <ReadAgain outcome={outcome} reload={reload} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      unit="RMC"
      balance={wallet?.balance}
      minimum={terms.withdrawMinAmount ?? 0}
      fee={gatewayFeeText(terms, 'RMC')}
      explanation={
        <SafeHtml
          hasAmounts
          html={markup('webapp.gameWallet.explanation2', { amountLimit: plainNumber(terms.withdrawMinAmount) })}
        />
      }
      wallet="/account/walletGame"
    />
  )
}

import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import { gateFeeText } from '@domain/money/percentText'
import { OutsideWithdrawal } from '@domain/products/OutsideWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { LoadAgain } from '@ui/LoadAgain'
import { SafeHtml } from '@ui/messages/SafeHtml'
import * as v from 'valibot'
import { markup, useText } from './text'
import { useGameWallet } from './useGameWallet'

const withdrawal: Endpoint<unknown> = { path: apiConfig.rmcWithdraw, data: v.unknown() }

/** Until the service has answered. */
const unknown = { withdrawMinAmount: '0', gateFee: '0.012', gateFeeType: undefined }

const limits = v.object({
  withdrawMinAmount: v.nullish(textual, unknown.withdrawMinAmount),
  gateFee: v.nullish(textual, unknown.gateFee),
  /** The number 1: the fee is a share of the amount. */
  gateFeeType: v.unknown(),
})
const withdrawLimits: Endpoint<v.InferOutput<typeof limits>> = {
  path: apiConfig.rmcLimit,
  data: limits,
  code1Only: true,
}

/** Pays from the game wallet to an address outside the chain. */
export default function GameWalletWithdrawModal() {
  useText()
  const { data: wallet, outcome, reload } = useGameWallet()
  const { data: { withdrawMinAmount, gateFee, gateFeeType } = unknown } = useServiceRead(withdrawLimits)
  if (outcome && !wallet) return <LoadAgain onRetry={reload} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      unit="RMC"
      balance={wallet?.balance}
      least={withdrawMinAmount}
      fee={gateFeeType === 1 ? gateFeeText(1, gateFee) : `${gateFeeText(0, gateFee)} RMC`}
      explanation={<SafeHtml html={markup('webapp.gameWallet.explanation2', { amountLimit: withdrawMinAmount })} />}
      wallet="/account/walletGame"
    />
  )
}

import { apiConfig } from '@core/config'
import { decimal, orNull } from '@core/schema'
import { gateFeeText } from '@domain/money/percentText'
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

/** Until the service has answered. */
const unknown = { withdrawMinAmount: '0', gateFee: '0.012', gateFeeType: undefined }

const limits = v.object({
  withdrawMinAmount: orNull(decimal),
  gateFee: orNull(decimal),
  /** The number 1: the fee is a share of the amount. */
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
  const { data: { withdrawMinAmount, gateFee, gateFeeType } = unknown } = useServiceRead(withdrawLimits)
  if (outcome && !wallet) return <ReadAgain outcome={outcome} reload={reload} />
  const fee = gateFee === null ? undefined : gateFeeText(gateFeeType === 1 ? 1 : 0, gateFee)
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      unit="RMC"
      balance={wallet?.balance}
      least={withdrawMinAmount ?? 0}
      fee={fee && gateFeeType !== 1 ? `${fee} RMC` : fee}
      explanation={
        <SafeHtml
          hasAmounts
          html={markup('webapp.gameWallet.explanation2', { amountLimit: plainNumber(withdrawMinAmount) })}
        />
      }
      wallet="/account/walletGame"
    />
  )
}

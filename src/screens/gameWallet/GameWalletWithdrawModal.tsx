import { apiConfig } from '@core/config'
import { decimal, orNull } from '@core/schema'
import { type OutsideTerms, OutsideWithdrawal } from '@domain/products/OutsideWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { SafeHtml } from '@ui/messages/SafeHtml'
import * as v from 'valibot'
import { markup, useText } from './text'
import { gameWalletBalance, useGameWallet } from './useGameWallet'

const withdrawal: Endpoint<unknown> = { path: apiConfig.rmcWithdraw, data: v.unknown(), shownBy: gameWalletBalance }

const withdrawLimits: Endpoint<OutsideTerms> = {
  path: apiConfig.rmcLimit,
  data: v.object({ withdrawMinAmount: orNull(decimal), gateFee: orNull(decimal), gateFeeType: orNull(v.unknown()) }),
  code1Only: true,
}

/** Withdrawal from the game wallet to an address outside the chain. */
export default function GameWalletWithdrawModal() {
  useText()
  const read = useGameWallet()
  const { data: wallet, outcome } = read
  if (outcome && !wallet) return <ReadAgain {...read} />
  return (
    <OutsideWithdrawal
      endpoint={withdrawal}
      terms={{ endpoint: withdrawLimits }}
      unit="RMC"
      balance={wallet?.balance}
      read={read}
      explanation={amountLimit => (
        <SafeHtml hasAmounts html={markup('webapp.gameWallet.explanation2', { amountLimit })} />
      )}
      wallet="/account/walletGame"
    />
  )
}

import { apiConfig, productAssets } from '@core/config'
import { useStore } from '@core/useStore'
import { GameTransferDialog } from '@domain/products/GameTransferDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import { type GameAccount, gameAccount } from './gameEndpoints'
import { useText } from './text'

const endpoint: Endpoint<unknown> = { path: apiConfig.gameWithdraw, data: v.unknown(), shownBy: gameAccount }

interface Props {
  open: boolean
  read: ServiceRead<GameAccount>
  onClose(): void
}

/** Deposits into the game, and withdrawals from it. */
export function GameDeposit({ read, ...dialog }: Props) {
  const text = useText()
  const btsAccount = useStore(AccountStore, state => state.currentAccount)
  const { data: account, outcome } = read
  const balance = account?.assetSymbol
    ? { amount: account.balance, asset: account.assetSymbol }
    : // Without an account there is nothing to load.
      { amount: btsAccount ? (account?.lockAccountBalance ?? (outcome && null)) : 0, asset: account?.lockAccountSymbol }
  return (
    <GameTransferDialog
      {...dialog}
      label={text('webapp.game.topUpWithdraw')}
      product={text('webapp.game.qqAccount')}
      asset={productAssets.USDT}
      balance={<ServiceAmount {...balance} />}
      read={read}
      deposit={{ memo: PaymentMemoCode.game }}
      withdrawal={{ endpoint, params: amount => ({ amount, btsAccount }), balance: account?.balance }}
    />
  )
}

import { apiConfig, productAssets } from '@core/config'
import { useStore } from '@core/useStore'
import { GameTransferDialog } from '@domain/products/GameTransferDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import { type GameAccount, gameAccount } from './gameEndpoints'
import { useText } from './text'

const endpoint: Endpoint<unknown> = { path: apiConfig.gameWithdraw, data: v.unknown(), shownBy: gameAccount }

interface Props {
  open: boolean
  /** Undefined while it is not known. */
  account: GameAccount | undefined
  /** Shown in place of its balance: undefined while it is loading, null if it could not be read. */
  missing: null | undefined
  onClose(): void
}

/** Deposits into the game, and withdrawals from it. */
export function GameDeposit({ account, missing, ...dialog }: Props) {
  const text = useText()
  const btsAccount = useStore(AccountStore, state => state.currentAccount)
  const balance = account?.assetSymbol
    ? { amount: account.balance, asset: account.assetSymbol }
    : // Without an account there is nothing to load.
      { amount: btsAccount ? (account?.lockAccountBalance ?? missing) : 0, asset: account?.lockAccountSymbol }
  return (
    <GameTransferDialog
      {...dialog}
      label={text('webapp.game.topUpWithdraw')}
      product={text('webapp.game.qqAccount')}
      asset={productAssets.USDT}
      balance={<ServiceAmount {...balance} />}
      deposit={{ memo: PaymentMemoCode.game }}
      withdrawal={{ endpoint, params: amount => ({ amount, btsAccount }), balance: account?.balance }}
    />
  )
}

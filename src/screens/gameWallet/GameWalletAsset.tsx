import { apiConfig, productAssets } from '@core/config'
import { UserError } from '@core/UserError'
import { withinBalance } from '@domain/money/amountRules'
import { GameTransferDialog } from '@domain/products/GameTransferDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { plainDecimal } from '@domain/products/productRules'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { readNow } from '@domain/services/requests/readNow'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import * as v from 'valibot'
import { useText } from './text'
import { type GameWalletAccount, gameWalletBalance, paysOut, takesDeposits } from './useGameWallet'

const endpoint: Endpoint<unknown> = { path: apiConfig.rmcFetch, data: v.unknown(), shownBy: gameWalletBalance }

interface Props {
  wallet: GameWalletAccount
  /** The read that has returned it. */
  read: ServiceRead<unknown>
  onClose(): void
}

/** Transfer of RMC between the chain and the game wallet. Mount it for each opening, so that it starts empty. */
export function GameWalletAsset({ wallet, read, onClose }: Props) {
  const text = useText()
  const { assetSymbol: symbol, balance } = wallet
  const rules = [withinBalance(text('webapp.account.flash.error3'))]
  return (
    <GameTransferDialog
      open
      onClose={onClose}
      label={text('webapp.gameWallet.Transfer')}
      product={text('webapp.gameWallet.gameWalletAccount')}
      asset={{ id: productAssets.RMC.id, symbol }}
      balance={<ServiceAmount amount={balance} asset={symbol} />}
      read={read}
      spelling={plainDecimal()}
      deposit={{
        memo: PaymentMemoCode.gameWallet,
        rules,
        closed: takesDeposits(wallet) ? undefined : text('webapp.gameWallet.tips1'),
        beforeSending: async () => {
          if (!takesDeposits(await readNow(gameWalletBalance))) throw new UserError(text('webapp.gameWallet.tips1'))
        },
      }}
      withdrawal={{
        endpoint,
        params: amount => ({ amount }),
        balance: balance ?? undefined,
        rules,
        closed: paysOut(wallet) ? undefined : text('webapp.gameWallet.tips2'),
      }}
    />
  )
}

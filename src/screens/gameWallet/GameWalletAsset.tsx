import { apiConfig } from '@core/config'
import { UserError } from '@core/UserError'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { atLeast, withinBalance } from '@domain/money/amountRules'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { plainDecimal, wholeAmount } from '@domain/products/productRules'
import { TwoWayDialog } from '@domain/products/TwoWayDialog'
import { useDeposit } from '@domain/products/useDeposit'
import { useWithdrawal } from '@domain/products/useWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { readNow } from '@domain/services/requests/readNow'
import * as v from 'valibot'
import { useText } from './text'
import { type GameWalletAccount, gameWalletBalance, takesDeposits } from './useGameWallet'

const endpoint: Endpoint<unknown> = { path: apiConfig.rmcFetch, data: v.unknown() }

interface Props {
  wallet: GameWalletAccount
  onClose(): void
}

/** Transfer of RMC between the chain and the game wallet. Mount it for each opening, so that it starts empty. */
export function GameWalletAsset({ wallet, onClose }: Props) {
  const text = useText()
  const { transferStatus, assetSymbol } = wallet
  const withinOwn = withinBalance(text('webapp.account.flash.error3'))
  const deposit = useDeposit({
    open: true,
    onClose,
    asset: '1.3.5386',
    memo: PaymentMemoCode.gameWallet,
    appendParams: { type: 'deposit', product: text('webapp.gameWallet.gameWalletAccount') },
    spelling: plainDecimal(),
    closed: takesDeposits(wallet) ? undefined : text('webapp.gameWallet.tips1'),
    beforeSending: async () => {
      if (!takesDeposits(await readNow(gameWalletBalance))) throw new UserError(text('webapp.gameWallet.tips1'))
    },
    rules: [atLeast(10, least => text('webapp.game.minDepositAmount', { least })), wholeAmount(), withinOwn],
  })
  const withdrawal = useWithdrawal({
    open: true,
    onClose,
    endpoint,
    params: amount => ({ amount }),
    balance: wallet.balance ?? undefined,
    asset: assetSymbol,
    spelling: plainDecimal(),
    closed: ['03', '04'].includes(transferStatus) ? text('webapp.gameWallet.tips2') : undefined,
    rules: [withinOwn],
    success: text('webapp.game.withdrawSuccess'),
    failure: text('webapp.game.withdrawfail'),
  })
  const own = {
    balance: <ServiceAmount amount={wallet.balance} asset={assetSymbol} />,
    choices: [{ value: 'game', label: text('webapp.gameWallet.gameWalletAccount') }],
  }
  const chain = [{ value: 'wallet', label: text('webapp.game.bbAccount') }]
  return (
    <TwoWayDialog
      open
      label={text('webapp.gameWallet.Transfer')}
      onClose={onClose}
      ways={[
        {
          label: text('webapp.game.coin'),
          entry: deposit,
          from: { balance: <ServiceAmount amount={deposit.balance} asset={assetSymbol} />, choices: chain },
          to: own,
          send: text('webapp.game.toUpCoin'),
        },
        {
          label: text('webapp.game.withDraw'),
          entry: withdrawal,
          from: own,
          to: { choices: chain },
          send: text('webapp.game.toWithDraw'),
        },
      ]}
    />
  )
}

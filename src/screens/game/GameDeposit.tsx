import { apiConfig } from '@core/config'
import { useStore } from '@core/useStore'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { atLeast } from '@domain/money/amountRules'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { wholeAmount } from '@domain/products/productRules'
import { TwoWayDialog } from '@domain/products/TwoWayDialog'
import { useDeposit } from '@domain/products/useDeposit'
import { useWithdrawal } from '@domain/products/useWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { AccountStore } from '@domain/user/AccountStore'
import * as v from 'valibot'
import type { GameAccount } from './gameEndpoints'
import { useText } from './text'

const endpoint: Endpoint<unknown> = { path: apiConfig.gameWithdraw, data: v.unknown() }

interface Props {
  open: boolean
  /** Undefined while it is not known. */
  account: GameAccount | undefined
  onClose(): void
}

/** Deposits into the game, and withdrawals from it. */
export function GameDeposit({ open, account, onClose }: Props) {
  const text = useText()
  const btsAccount = useStore(AccountStore, state => state.currentAccount)
  const deposit = useDeposit({
    open,
    onClose,
    asset: '1.3.4344',
    memo: PaymentMemoCode.game,
    appendParams: { type: 'deposit', product: text('webapp.game.qqAccount') },
    rules: [atLeast(10, least => text('webapp.game.minDepositAmount', { least })), wholeAmount()],
  })
  const withdrawal = useWithdrawal({
    open,
    onClose,
    endpoint,
    params: amount => ({ amount, btsAccount }),
    balance: account?.balance,
    asset: 'ZORB.USDT',
    success: text('webapp.game.withdrawSuccess'),
    failure: text('webapp.game.withdrawfail'),
  })
  // Without an account there is nothing to load.
  const known = btsAccount ? deposit.balance : 0
  const balance = account?.assetSymbol ? (
    <ServiceAmount amount={account.balance} asset={account.assetSymbol} />
  ) : (
    <ServiceAmount amount={btsAccount ? account?.lockAccountBalance : 0} asset={account?.lockAccountSymbol} />
  )
  const game = { value: 'game', label: text('webapp.game.qqAccount') }
  return (
    <TwoWayDialog
      open={open}
      label={text('webapp.game.topUpWithdraw')}
      onClose={onClose}
      ways={[
        {
          label: text('webapp.game.coin'),
          entry: deposit,
          from: {
            balance: <ServiceAmount amount={known} asset="ZORB.USDT" />,
            choices: [{ value: 'wallet', label: text('webapp.game.bbAccount') }],
          },
          to: { balance, choices: [game] },
          send: text('webapp.game.toUpCoin'),
        },
        {
          label: text('webapp.game.withDraw'),
          entry: withdrawal,
          from: { balance, choices: [game] },
          to: { choices: [{ value: 'wallet', label: text('webapp.game.bbAccount') }] },
          send: text('webapp.game.toWithDraw'),
        },
      ]}
    />
  )
}

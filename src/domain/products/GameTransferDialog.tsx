import { game } from '@core/i18n/texts/game'
import { textsOf } from '@core/i18n/textsOf'
import { useStore } from '@core/useStore'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { AccountStore } from '@domain/user/AccountStore'
import { Dialog } from '@ui/dialogs/Dialog'
import { SwipeTabs } from '@ui/SwipeTabs'
import { type ReactNode, useState } from 'react'
import styles from './GameTransferDialog.module.css'
import { gameDepositRules } from './gameDepositRules'
import { MoneyForm } from './MoneyForm'
import { Outdated } from './Outdated'
import { ServiceAmount } from './ServiceAmount'
import { type DepositOptions, useDeposit } from './useDeposit'
import { useWithdrawal, type WithdrawalOptions } from './useWithdrawal'

const { useText } = textsOf(game)

interface GameTransferDialogProps {
  open: boolean
  onClose(): void
  /** For screen readers only. */
  label: string
  /** Name of the game's account. */
  product: string
  /** The asset that the game takes and pays. */
  asset: { readonly id: string; readonly symbol: string }
  /** What the user has in the game. */
  balance: ReactNode
  /** The read that has returned `balance`. */
  read: ServiceRead<unknown>
  spelling?: DepositOptions['spelling']
  /** `rules` are checked after those of every game. */
  deposit: Pick<DepositOptions, 'memo' | 'closed' | 'beforeSending' | 'rules'>
  withdrawal: Pick<WithdrawalOptions, 'endpoint' | 'params' | 'balance' | 'closed' | 'rules'>
}

/** Deposits into a game and withdrawals from it, each in a tab. The open tab stays for the next time. */
export function GameTransferDialog(props: GameTransferDialogProps) {
  const { open, onClose, label, product, asset, balance, read, spelling } = props
  const text = useText()
  const [tab, setTab] = useState<0 | 1>(0)
  const deposit = useDeposit({
    ...{ open, onClose, spelling },
    ...props.deposit,
    asset: asset.id,
    appendParams: { type: 'deposit', product },
    rules: [...gameDepositRules(), ...(props.deposit.rules ?? [])],
    decimals: 0,
  })
  const withdrawal = useWithdrawal({
    ...{ open, onClose, spelling },
    ...props.withdrawal,
    asset: asset.symbol,
    success: text('webapp.game.withdrawSuccess'),
    failure: text('webapp.game.withdrawfail'),
  })
  const isVisitor = useStore(AccountStore, state => !state.currentAccount)
  const chainBalance = <ServiceAmount amount={isVisitor ? 0 : deposit.balance} asset={asset.symbol} />
  const inGame = { balance, choices: [{ value: 'game', label: product }] }
  const onChain = { choices: [{ value: 'chain', label: text('webapp.game.bbAccount') }] }
  const forms = [
    { form: deposit, from: { ...onChain, balance: chainBalance }, to: inGame, send: text('webapp.game.toUpCoin') },
    { form: withdrawal, from: inGame, to: onChain, send: text('webapp.game.toWithDraw') },
  ] as const
  const { form } = forms[tab]
  return (
    <Dialog {...{ open, label, onClose }} onSubmit={form.send} busy={form.busy} className={styles['dialog']}>
      <SwipeTabs
        tabs={[text('webapp.game.coin'), text('webapp.game.withDraw')]}
        open={tab}
        onOpen={index => setTab(index === 0 ? 0 : 1)}
      >
        <MoneyForm key={tab} {...forms[tab]} onCancel={onClose}>
          <Outdated inDialog {...read} />
        </MoneyForm>
      </SwipeTabs>
    </Dialog>
  )
}

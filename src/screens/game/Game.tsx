import { numberText } from '@core/i18n/format'
import { useStore } from '@core/useStore'
import { Outdated } from '@domain/products/Outdated'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { useIsSending } from '@domain/transactions/useIsSending'
import { AccountStore } from '@domain/user/AccountStore'
import { AccountImage } from '@ui/AccountImage'
import { LoadingMark } from '@ui/LoadingMark'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import { Link } from 'react-router'
import { useBtcUsdtQuote } from './btcUsdt'
import styles from './Game.module.css'
import { GameChart } from './GameChart'
import { GameDeposit } from './GameDeposit'
import { OrderArea } from './OrderArea'
import { Orders } from './Orders'
import { useText } from './text'
import { useGame } from './useGame'

/** Guessing whether the price of a bitcoin rises or falls within a round. Visitors without an account can watch. */
export default function Game() {
  const text = useText()
  const name = useStore(AccountStore, state => state.currentAccount)
  const game = useGame()
  const isSending = useIsSending()
  const [isMoving, setMoving] = useState(false)
  const { data: account, outcome } = game.account
  /** In place of a balance: null once it could not be read. */
  const missing = outcome && null
  const close = () => {
    setMoving(false)
    game.account.reload()
  }
  return (
    <Screen flush>
      <div className={styles['wallet']} data-ground="ink">
        {name && <AccountImage account={name} />}
        <p>
          <span className={styles['label']}>{text('webapp.game.balance', { asset: 'USDT' })}</span>
          <ServiceAmount amount={name ? (account?.balance ?? missing) : 0} />
        </p>
        <button type="button" className="text-button" aria-busy={isSending} onClick={() => setMoving(true)}>
          {text('webapp.game.topUpWithdraw')}
          {isSending && <LoadingMark />}
        </button>
        <Link className="text-button" to="/financeHistory">
          {text('webapp.game.finance')}
        </Link>
        <Outdated {...game.account} />
      </div>
      <LiveQuote />
      <GameChart />
      <OrderArea game={game} />
      <Orders game={game} />
      <GameDeposit open={isMoving} read={game.account} onClose={close} />
    </Screen>
  )
}

const grouped = (price: string) => numberText(price, 2, 2)

function LiveQuote() {
  const quote = useBtcUsdtQuote()
  const colour = `change ${quote?.change.startsWith('-') ? 'down' : ''}`
  return (
    <p className={styles['quote']}>
      <strong className="amount large">{quote ? grouped(quote.price) : '--'}</strong>
      <span className={colour}>{quote && grouped(quote.change)}</span>
      <span className={colour}>{quote?.percent}</span>
    </p>
  )
}

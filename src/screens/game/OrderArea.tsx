import { ButtonLink } from '@ui/ButtonLink'
import { Segmented } from '@ui/fields/Segmented'
import { ArrowDown, ArrowUp } from 'lucide-react'
import { Countdown, CountdownBar } from './Countdown'
import { ratesOf } from './gameEndpoints'
import { FALLS } from './gameOrder'
import styles from './OrderArea.module.css'
import { rateText } from './positions'
import { useText } from './text'
import type { Game } from './useGame'
import { useStake } from './useStake'

const stakes = [10, 50, 100, 200].map(value => ({ value, label: String(value) }))

/** Round, stake, and the guess that places an order. */
export function OrderArea({ game }: { game: Game }) {
  const text = useText()
  const { clock, minutes, isClosed } = game
  const { stake, choose, field, place } = useStake(game)
  const isEmpty = game.account.data !== undefined && game.account.data.balance < 1
  const isOwn = !stakes.some(({ value }) => value === stake)
  return (
    <section className={styles['area']}>
      <div className={styles['order']} inert={isClosed}>
        <div>
          <h2>{text('webapp.game.chooseTime')}:</h2>
          <Segmented
            label={text('webapp.game.chooseTime')}
            options={([1, 5] as const).map(value => ({ value, label: `${value}${text('webapp.game.min')}` }))}
            value={minutes}
            onChoose={game.choose}
          />
        </div>
        <div className={styles['left']}>
          <h2>{text('webapp.game.orderTime')}:</h2>
          <Countdown {...{ clock, minutes }} />
          <CountdownBar {...{ clock, minutes }} label={text('webapp.game.orderTime')} />
        </div>
        <div className={styles['stake']}>
          <h2>{`${text('account.qty')} (USDT):`}</h2>
          <Segmented label={text('account.qty')} options={stakes} value={stake} onChoose={choose}>
            <input
              inputMode="numeric"
              autoComplete="off"
              aria-label={text('webapp.game.inputAmount')}
              data-chosen={isOwn}
              {...field}
            />
          </Segmented>
        </div>
        <GuessButton game={game} guess={FALLS} onPlace={place} />
        <GuessButton game={game} guess={0} onPlace={place} />
        {/* Below the guesses, which must not move under a finger. */}
        {isEmpty && (
          <p className={styles['hint']}>
            {text('webapp.game.ownBalance', { button: text('webapp.game.topUpWithdraw') })}
          </p>
        )}
        {!game.hasAccount && (
          <div className={styles['login']}>
            <ButtonLink look="primary" wide to="/accountLogin" state="/game">
              {text('webapp.login.click')}
            </ButtonLink>
          </div>
        )}
      </div>
      {isClosed && (
        <p className={styles['closed']} role="status">
          {text('webapp.game.xiuPan')}
          <br />
          {'2:00-8:00'}
        </p>
      )}
    </section>
  )
}

interface GuessButtonProps {
  game: Game
  guess: number
  onPlace(guess: number): void
}

function GuessButton({ game, guess, onPlace }: GuessButtonProps) {
  const text = useText()
  const falls = guess === FALLS
  const Arrow = falls ? ArrowDown : ArrowUp
  const { earn, share } = ratesOf(game.tick, guess, game.minutes)
  return (
    <button
      type="button"
      className={`${styles['guess']} ${falls ? '' : styles['up']}`}
      disabled={game.isDisabled}
      onClick={() => onPlace(guess)}
    >
      <Arrow className="icon" />
      <strong>{text(falls ? 'webapp.game.bearish' : 'webapp.game.bullish')}</strong>
      <small>
        {text('webapp.game.expectedReturn')}: {rateText(earn)}
      </small>
      <small>
        {text('webapp.game.marketRatio')}: {rateText(share)}
      </small>
    </button>
  )
}

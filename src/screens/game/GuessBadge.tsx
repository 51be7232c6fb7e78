import { ArrowDown, ArrowUp } from 'lucide-react'
import styles from './GuessBadge.module.css'
import { FALLS } from './gameOrder'
import { useText } from './text'

/** The pair of an order, and which way its price was guessed to go. */
export function GuessBadge({ guess }: { guess: number }) {
  const text = useText()
  const falls = guess === FALLS
  const Arrow = falls ? ArrowDown : ArrowUp
  return (
    <span className={styles['badge']}>
      <strong>{'BTC/USDT'}</strong>
      <span className={`change ${falls ? 'down' : ''}`}>
        <Arrow className="icon" />
        {text(falls ? 'webapp.game.bearish' : 'webapp.game.bullish')}
      </span>
    </span>
  )
}

import { PriceChart } from '@ui/chart/PriceChart'
import { memo } from 'react'
import { btcUsdt } from './btcUsdt'
import styles from './Game.module.css'
import { useText } from './text'

/** The live price of a bitcoin. Nothing that changes on the page renders it again. */
export const GameChart = memo(function GameChart() {
  const text = useText()
  return (
    <section className={styles['chart']}>
      <h2>
        {'BTC/USDT · 1'}
        {text('webapp.game.min')}
      </h2>
      <PriceChart feed={btcUsdt} bucketSize={60} priceDecimals={2} volumeDecimals={0} />
    </section>
  )
})

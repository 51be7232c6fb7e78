import type { Side } from '@domain/market/placing/orderEntry'
import { getAssetName } from '@domain/money/assetName'
import { trimmedNumber } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import Big from 'big.js'
import styles from './CanTrade.module.css'
import { useText } from './text'
import { useLatestTrade } from './useMarketData'

interface CanTradeProps {
  market: MarketPair
  side: Side
  /** Balance of the asset sold, in whole units. */
  balance: string | undefined
}

/** The amount that the balance buys or is sold for at the latest price. */
export function CanTrade({ market, side, balance = '0' }: CanTradeProps) {
  const text = useText()
  const { base, quote } = market
  const price = useLatestTrade(market)?.price.full
  const [sold, received] = side === 'buy' ? [base, quote] : [quote, base]
  const amount = price ? (side === 'buy' ? new Big(balance).div(price) : new Big(balance).times(price)) : 0
  return (
    <p className={styles['line']}>
      <span className="words">
        {text(side === 'buy' ? 'transaction_canBuy' : 'transaction_canSell', { symbol: getAssetName(received) })}:
      </span>{' '}
      {trimmedNumber(amount.toString(), sold.precision)}
    </p>
  )
}

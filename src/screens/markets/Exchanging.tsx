import { coinName } from '@domain/money/assetName'
import { sortTextAscending } from '@domain/money/formatNumber'
import { HotMarkets } from './HotMarkets'
import { MarketGroups } from './MarketGroups'
import { type MarketLook, MarketRows } from './MarketRows'
import styles from './MarketRows.module.css'
import { exchangingDecimals } from './marketPrice'
import { useText } from './text'

/** Names with more characters have a smaller font on phones. */
const LONG_NAME = 7

const look: MarketLook = {
  everyMs: 7_000,
  plus: true,
  path: marketID => `/deal/${marketID}/buy`,
  name({ leftCoin, rightCoin }) {
    const name = coinName(leftCoin)
    return (
      <span className={name.length > LONG_NAME ? styles['long-name'] : ''}>
        {name}
        <wbr />
        <small>/{coinName(rightCoin)}</small>
      </span>
    )
  },
  unit: ({ rightCoin }) => coinName(rightCoin),
  decimals: () => exchangingDecimals,
  untraded: () => 0,
}

/** The markets of the exchange, in the groups of the services. */
export default function Exchanging() {
  const text = useText()
  return (
    <MarketGroups head={({ Hot }) => Hot && <HotMarkets markets={Hot} />}>
      {markets => (
        <>
          <p className={styles['columns']}>
            <span>{text('webapp.exchanging.tab1')}</span>
            <span>{text('webapp.exchanging.tab2')}</span>
            <span>{text('webapp.exchanging.tab3')}</span>
          </p>
          <MarketRows markets={[...markets].sort((a, b) => sortTextAscending(a.leftCoin, b.leftCoin))} look={look} />
        </>
      )}
    </MarketGroups>
  )
}

import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { dateText } from '@core/i18n/format'
import { ownFills } from '@domain/market/ownFills'
import { livePair } from '@domain/market/PairSubscription'
import { HistoryList } from '@domain/market/recent/HistoryList'
import type { Asset } from '@domain/money/Asset'
import { getAssetName } from '@domain/money/assetName'
import { format_number, trimmedNumber } from '@domain/money/formatNumber'
import type { MarketPair } from '@domain/money/market'
import { price_text } from '@domain/money/priceText'
import { Segmented } from '@ui/fields/Segmented'
import { LoadAgain } from '@ui/LoadAgain'
import { useMemo, useState } from 'react'
import { type FillColumn, Fills } from './Fills'
import styles from './TransactionHistory.module.css'
import { useText } from './text'
import { useMarketData, useUnreadPart } from './useMarketData'

/** Of the market's trades. Those of the user show exactly what they have brought. */
const AMOUNT_DECIMALS = 4
/** The user's trades that show at first. */
const OWN_ROWS = 30

interface TransactionHistoryProps {
  market: MarketPair
  /** The user's account, null without a login. */
  account: Answer<ChainAccount>
}

/** The trades of the market, or those of the user in it. */
export function TransactionHistory({ market, account }: TransactionHistoryProps) {
  const text = useText()
  const [shown, setShown] = useState<'my' | 'all'>('all')
  // After a log-out only the market's are left.
  const isOwn = shown === 'my' && !!account
  const all = useMarketData(market, state => state.activeMarketHistory)
  const unread = useUnreadPart(market)
  const own = useMemo(() => ownFills(account?.history ?? [], market), [account, market])
  const { base, quote } = market
  const amount = (asset: Asset) =>
    trimmedNumber(asset.getAmount({ real: true }), isOwn ? asset.precision : AMOUNT_DECIMALS)
  const columns: readonly FillColumn[] = [
    { head: text('transaction_depthPrice'), cell: fill => price_text(fill.getPrice(), quote, base) },
    { head: getAssetName(quote), cell: ({ receives }) => amount(receives) },
    { head: getAssetName(base), cell: ({ pays }) => amount(pays) },
    isOwn
      ? { head: text('transaction_history_block'), cell: ({ block }) => `#${format_number(block, 0)}` }
      : { head: text('transaction_history_blockTime'), cell: ({ time }) => (time ? dateText(time, 'clock') : '') },
  ]
  return (
    <section className={styles['history']}>
      {account && (
        <Segmented
          label={text('transaction_history')}
          options={[
            { value: 'my', label: text('transaction_history_my') },
            { value: 'all', label: text('transaction_history_all') },
          ]}
          value={shown}
          onChoose={setShown}
        />
      )}
      {isOwn ? (
        <HistoryList
          accounts={[account]}
          entries={own}
          limit={OWN_ROWS}
          waiting={<Fills fills={undefined} columns={columns} green="bids" />}
        >
          {shown => <Fills fills={shown} columns={columns} green="bids" />}
        </HistoryList>
      ) : unread === 'book' ? (
        <LoadAgain onRetry={() => livePair.readAgain()} />
      ) : (
        <Fills fills={all} columns={columns} green="bids" />
      )}
    </section>
  )
}

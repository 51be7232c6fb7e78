import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { queryClient } from '@core/queryClient'
import { useAnswers } from '@domain/live/useChainObject'
import type { MarketStats } from '@domain/market/marketStats'
import { marketStatsQuery } from '@domain/market/useMarketStats'
import type { ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'
import { dearAssets } from '@domain/settings/markets'
import { type UseQueryResult, useQueries } from '@tanstack/react-query'
import { Empty } from '@ui/Empty'
import { Field } from '@ui/fields/Field'
import { useState } from 'react'
import { MarketGroups } from './MarketGroups'
import styles from './MarketList.module.css'
import { type MarketLook, MarketRows } from './MarketRows'
import { referencePrice } from './marketPrice'
import { type MarketOrder, nextOrder, sortMarkets } from './sortMarkets'
import { useText } from './text'

const look: MarketLook = {
  everyMs: 35_000,
  plus: false,
  path: marketID => `/transaction/${marketID}`,
  name: ({ leftCoin }) => <span>{leftCoin}</span>,
  decimals: ({ base }) => [0, 2, dearAssets.includes(base.symbol) ? 8 : 6],
  untraded: referencePrice,
}

/** The older list of markets, which can be filtered and sorted. */
export default function MarketList() {
  const [filter, setFilter] = useState('')
  return (
    <MarketGroups first="CNY">
      {markets => <SortedMarkets markets={markets} filter={filter} onFilter={setFilter} />}
    </MarketGroups>
  )
}

interface SortedMarketsProps {
  markets: readonly ExchangeMarketEntry[]
  filter: string
  onFilter(filter: string): void
}

function SortedMarkets({ markets, filter, onFilter }: SortedMarketsProps) {
  const text = useText()
  const [order, setOrder] = useState<MarketOrder>({ column: 'name', desc: false })
  const changes = useChanges(markets, order.column === 'change')
  const shown = sortMarkets(markets, changes, order, filter)
  const sortButton = (column: MarketOrder['column'], label: string) => (
    <button
      type="button"
      className="words"
      aria-pressed={order.column === column}
      onClick={() => setOrder(nextOrder(order, column))}
    >
      {label} {order.column === column && (order.desc ? '↓' : '↑')}
    </button>
  )
  return (
    <>
      <div className={styles['filter']}>
        <Field
          label={text('markets_asset_filter')}
          placeholder={text('markets_asset_filter_ph')}
          value={filter}
          onValue={onFilter}
        />
      </div>
      <p className={styles['columns']}>
        {sortButton('name', text('balance_assets'))}
        <span>{text('transaction_depthPrice')}</span>
        {sortButton('change', text('markets_change'))}
      </p>
      <MarketRows markets={shown} look={look} />
      {shown.length === 0 && <Empty>{text('exchange.no_market')}</Empty>}
    </>
  )
}

const readAsset = (symbol: string) => ChainStore.getAsset(symbol)

/** Returns the change of each market. Only sorting needs all of them. */
function useChanges(markets: readonly ExchangeMarketEntry[], enabled: boolean): readonly number[] {
  const quotes = useAnswers(
    markets.map(({ leftCoin }) => leftCoin),
    readAsset,
  )
  const bases = useAnswers(
    markets.map(({ rightCoin }) => rightCoin),
    readAsset,
  )
  const queries = markets.map((_, index) => {
    const [quote, base] = [quotes[index], bases[index]]
    const pair = quote && base ? { quote, base } : undefined
    return { ...marketStatsQuery(pair, look.everyMs), enabled: enabled && pair !== undefined }
  })
  return useQueries({ queries, combine: changesOf }, queryClient)
}

function changesOf(results: readonly UseQueryResult<MarketStats>[]): readonly number[] {
  return results.map(({ data }) => Number(data?.change ?? 0))
}

import { queryClient } from '@core/queryClient'
import { messageOf } from '@core/UserError'
import { useStore } from '@core/useStore'
import type { ExchangeMarket, ExchangeMarketEntry } from '@domain/services/ZorbDexMethod'
import { onUpdateMarkets } from '@domain/settings/askServices'
import { SettingsStore } from '@domain/settings/SettingsStore'
import { useQuery } from '@tanstack/react-query'
import { Empty } from '@ui/Empty'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { SwipeTabs } from '@ui/SwipeTabs'
import { Fragment, type ReactNode, useState } from 'react'
import styles from './MarketGroups.module.css'
import { useText } from './text'

interface MarketGroupsProps {
  /** Name of the group that is open first, if there is one. */
  first?: string
  /** Returns the content above the tabs. */
  head?(groups: ExchangeMarket): ReactNode
  /** Renders the markets of the open group. */
  children(markets: readonly ExchangeMarketEntry[]): ReactNode
}

/** The groups of the market list, each with a tab. The services are asked for the list if the app has none. */
export function MarketGroups({ first = '', head, children }: MarketGroupsProps) {
  const text = useText()
  const groups = useStore(SettingsStore, state => state.exchangeMarket)
  const names = Object.keys(groups)
  const isEmpty = names.length === 0
  const { error, isFetching, refetch } = useQuery(
    { queryKey: ['marketList'], queryFn: () => onUpdateMarkets().then(() => true), enabled: isEmpty },
    queryClient,
  )
  const [chosen, setChosen] = useState(first)
  const open = Math.max(0, names.indexOf(chosen))
  const group = names[open]
  if (isEmpty && isFetching) return <Loading />
  return (
    <main className={`tab-page ${styles['page']}`}>
      <h1 className="for-screen-readers">{text('webapp.navigation.trade')}</h1>
      {group === undefined ? (
        <LoadAgain onRetry={() => void refetch()}>
          {error ? messageOf(error) : text('app.service_unreadable')}
        </LoadAgain>
      ) : (
        <>
          {head?.(groups)}
          <SwipeTabs
            tabs={names.map(name => (name === 'Hot' ? text('zorb_markets.hot') : name))}
            open={open}
            onOpen={index => setChosen(names[index] ?? '')}
          >
            {groups[group]?.length ? <Fragment key={group}>{children(groups[group])}</Fragment> : <Empty />}
          </SwipeTabs>
        </>
      )}
    </main>
  )
}

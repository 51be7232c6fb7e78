import { isTallIPhone } from '@core/device'
import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'
import { hideSplash } from '@core/shell/hideSplash'
import { useStore } from '@core/useStore'
import { BlockchainStore } from '@domain/node/BlockchainStore'
import { useEffect, useState } from 'react'
import { Frame } from './Frame'
import { Paused } from './Paused'
import styles from './Root.module.css'
import { usePage } from './routeObjects'
import { useComing } from './useComing'
import { useReconnect } from './useReconnect'

export function Root() {
  const locale = useStore(IntlStore, state => state.currentLocale)
  const phase = useStore(BlockchainStore, state => state.phase)
  // If the first search for a node finds no new blocks, a notice takes the place of the frame until there are some. Later phases must
  // not remove the frame.
  const [start, setStart] = useState(phase)
  if ((start === 'connecting' && phase !== start) || (start === 'stale' && phase === 'ready')) setStart(phase)
  const coming = useComing()
  const page = usePage(coming)
  useReconnect(phase === 'offline')
  useEffect(hideSplash, [])

  return (
    <div
      className={`app full vertical-box ${isTallIPhone() ? styles['tall'] : ''}`}
      lang={locales[locale].tag}
      data-ground={page.ground}
    >
      {start === 'stale' ? <Paused /> : <Frame page={page} isComing={coming !== undefined} />}
    </div>
  )
}

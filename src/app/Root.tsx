import { isTallIPhone } from '@core/device'
import { IntlStore } from '@core/i18n/IntlStore'
import { locales } from '@core/i18n/locales'
import { hideSplash } from '@core/shell/splash'
import { useStore } from '@core/useStore'
import { BlockchainStore, type Phase } from '@domain/node/BlockchainStore'
import GlobalSetting from '@screens/settings/GlobalSetting'
import { useEffect, useState } from 'react'
import { useLocation } from 'react-router'
import { Frame } from './Frame'
import styles from './Root.module.css'
import { pageAt } from './routeObjects'
import { Starting } from './Starting'
import { useComing } from './useComing'
import { useReconnect } from './useReconnect'

/** The phase in which the start ended. Later phases must not remove the frame or the notice. */
function useStart(phase: Phase) {
  const [start, setStart] = useState<'frame' | 'clock'>()
  if (!start && (phase === 'ready' || phase === 'offline')) setStart('frame')
  if (!start && phase === 'clock') setStart('clock')
  return start
}

export function Root() {
  const locale = useStore(IntlStore, state => state.currentLocale)
  const phase = useStore(BlockchainStore, state => state.phase)
  const start = useStart(phase)
  const current = useLocation()
  const coming = useComing()
  const page = pageAt(coming ?? current)
  // A node whose blocks are old leaves every value on the screen frozen.
  useReconnect(phase === 'offline' || (start === 'frame' && phase === 'clock'))
  useEffect(hideSplash, [])

  if (!start) return <Starting />
  return (
    <div
      className={`app full vertical-box ${isTallIPhone() ? styles['tall'] : ''}`}
      lang={locales[locale].tag}
      data-ground={page.ground}
    >
      {start === 'clock' ? <GlobalSetting /> : <Frame page={page} isComing={coming !== undefined} />}
    </div>
  )
}

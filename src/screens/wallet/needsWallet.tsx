import { useStore } from '@core/useStore'
import { openLastWallet } from '@domain/node/openUserWallet'
import { WalletDb } from '@domain/wallet/WalletDb'
import { Button } from '@ui/Button'
import { Loading } from '@ui/Loading'
import { Banner } from '@ui/messages/Banner'
import { Screen } from '@ui/Screen'
import { useTask } from '@ui/useTask'
import { useTimeout } from '@ui/useTimeout'
import { type ComponentType, useEffect, useState } from 'react'
import { useText } from './text'

const TIMEOUT_MS = 10_000

/**
 * Draws the screen once it is known whether there is a wallet, and from then on: a wallet that is closed for a moment must
 * not take away what was typed. If it cannot be opened again, the screen would say that there is none.
 */
export function needsWallet(Screen: ComponentType): ComponentType {
  return () => {
    const isKnown = useStore(WalletDb, ({ wallet }) => wallet !== undefined)
    const [isShown, setShown] = useState(isKnown)
    if (isKnown && !isShown) setShown(true)
    const hasFailed = useStore(WalletDb, ({ error }) => error !== undefined)
    return isShown && !hasFailed ? <Screen /> : <Opening />
  }
}

function Opening() {
  const text = useText()
  const error = useStore(WalletDb, state => state.error)
  const retry = useTask(openLastWallet)
  // The code that opens the wallet may not have arrived.
  const [isLate, setLate] = useState(false)
  const later = useTimeout()
  useEffect(() => later(TIMEOUT_MS, () => setLate(true)), [later])
  if (!error && !isLate) return <Loading />
  return (
    <Screen>
      <div className="form">
        <Banner level="error">{retry.error ?? error ?? text('app.load_failed')}</Banner>
        <Button look="primary" wide busy={retry.busy} onClick={retry.run}>
          {text('app.load_again')}
        </Button>
      </div>
    </Screen>
  )
}

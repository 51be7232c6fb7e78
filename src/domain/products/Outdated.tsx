import { useStore } from '@core/useStore'
import { BlockchainStore, isConnected } from '@domain/node/BlockchainStore'
import { answeredData, type ServiceOutcome } from '@domain/services/requests/judgeReply'
import { missingReason } from '@domain/services/requests/missingReason'
import { ReadAgainButton } from '@domain/services/requests/ReadAgain'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { AccountStore } from '@domain/user/AccountStore'
import { ignoreTaps } from '@ui/ignoreTaps'
import { Banner } from '@ui/messages/Banner'
import { useIsLasting } from '@ui/useIsLasting'
import { useLayoutEffect, useRef } from 'react'
import styles from './Outdated.module.css'
import { useText } from './text'

/** By then a session has renewed itself, and a page that polls has asked again. */
const GRACE_MS = 6000

const noSession: ServiceOutcome<unknown> = { kind: 'session', isOver: true }

interface OutdatedProps extends ServiceRead<unknown> {
  /** On a page whose lists reach its edges. */
  flush?: boolean
  /** In a dialog over a page with the same data: those that are old when it opens are marked at once. */
  inDialog?: boolean
}

/**
 * Stands beside balances, ledgers and orders that the services keep. Says so if they are from before, such as after the end of a session.
 */
export function Outdated({ data, isKept = false, outcome, reload, flush = false, inDialog = false }: OutdatedProps) {
  const text = useText()
  // Without a connection a notice says so for the whole app.
  const hasNode = useStore(BlockchainStore, ({ phase }) => isConnected(phase))
  // Another read may have noticed that the session has ended, and this one may have stopped polling since.
  const hasSession = useStore(AccountStore, ({ token }) => token !== undefined)
  const latest = hasSession ? outcome : noSession
  const isMissing = latest !== undefined && answeredData(latest) === undefined
  const isOld = data !== undefined && (isMissing || isKept) && hasNode
  const isShown = useIsLasting(isOld, GRACE_MS, inDialog)
  const wasShown = useRef(isShown)
  useLayoutEffect(() => {
    // It moves what stands below it. No cleanup: the next page has not moved.
    if (isShown !== wasShown.current) ignoreTaps('page')
    wasShown.current = isShown
  }, [isShown])
  if (!isShown) return null
  return (
    <div className={`${styles['outdated']} ${flush ? styles['flush'] : ''}`}>
      <Banner level="warning">
        <div className={styles['row']}>
          <p>{text('webapp.home.newComer.outdated', { reason: isMissing ? missingReason(latest) : '' })}</p>
          <ReadAgainButton outcome={latest} reload={reload} />
        </div>
      </Banner>
    </div>
  )
}

import { useText } from '@core/i18n/useText'
import { ReleaseStore } from '@core/missingFiles'
import { useStore } from '@core/useStore'
import { X } from 'lucide-react'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { ignoreTaps } from '../ignoreTaps'
import { useTimeout } from '../useTimeout'
import { LevelIcon } from './LevelIcon'
import styles from './Message.module.css'
import { MessageRegions } from './MessageRegion'
import type { Notification } from './NotificationActions'
import { NotificationStore } from './NotificationStore'
import { BRIEF_SECONDS, isBrief, isCovering, isLasting, replaces, secondsOf } from './noticeRules'
import { MessageStore } from './openMessage'
import { ReloadOffer } from './ReloadOffer'
import { SafeHtml } from './SafeHtml'
import { useMovedPage } from './useMovedPage'

interface Box extends Notification {
  id: number
  /** By the page's clock, in ms. */
  since: number
  arrived?: boolean
}

let lastId = 0

/**
 * Shows every message raised while it is mounted: notices where it stands, which is below the bar, or above the topmost dialog;
 * the word of `openMessage` near the thumb.
 */
export function Toaster() {
  const text = useText()
  const later = useTimeout()
  const message = useStore(MessageStore, state => state.message)
  const reloadReason = useStore(ReleaseStore, state => state.reason)
  const dialogRegion = useStore(MessageRegions, state => state.regions.at(-1))
  const page = useRef<HTMLDivElement>(null)
  const [pageRegion, setPageRegion] = useState<HTMLElement | null>(null)
  // A state that a `ref` sets delays the first paint: React then runs all effects and renders again before it.
  useEffect(() => setPageRegion(page.current), [])
  const [boxes, setBoxes] = useState<readonly Box[]>([])
  const region = dialogRegion ?? pageRegion

  const close = (id: number) => setBoxes(others => others.filter(box => box.id !== id))
  // They move when a dialog opens or closes, and should not arrive a second time.
  const settle = (id: number) =>
    setBoxes(others => others.map(box => (box.id === id ? { ...box, arrived: true } : box)))

  useEffect(
    () =>
      NotificationStore.listen(({ notification }) => {
        if (!notification) return
        const seconds = secondsOf(notification)
        const id = ++lastId
        const remove = () => setBoxes(others => others.filter(box => box.id !== id))
        const since = performance.now()
        setBoxes(others => [...others.filter(box => !replaces(notification, box)), { ...notification, id, since }])
        notification.until?.then(remove, remove)
        if (seconds > 0) later(seconds * 1000, remove)
      }),
    [later],
  )

  // A notice that covers the page is about what the user did last. It ends when they go on, but not before it can be read.
  const endCovering = useEffectEvent(() => {
    for (const { id, since } of boxes.filter(isCovering)) {
      later(since + BRIEF_SECONDS * 1000 - performance.now(), () => close(id))
    }
  })
  const isCovered = boxes.some(isCovering)
  useEffect(() => {
    if (!isCovered) return
    const goOn = () => endCovering()
    const events = ['click', 'input', 'popstate']
    // In the capture phase, before the page reacts with another notice.
    for (const event of events) addEventListener(event, goOn, true)
    return () => {
      for (const event of events) removeEventListener(event, goOn, true)
    }
  }, [isCovered])

  useEffect(() => {
    if (!message) return
    document.addEventListener('pointerdown', MessageStore.hide)
    return () => document.removeEventListener('pointerdown', MessageStore.hide)
  }, [message])

  const strip = useMovedPage()

  const toast = ({ id, arrived, ...notice }: Box) => (
    <div
      key={id}
      className={`${styles['toast']} ${styles[notice.level]} ${arrived ? styles['arrived'] : ''}`}
      style={isBrief(notice) ? { pointerEvents: 'none' } : undefined}
      onAnimationEnd={() => settle(id)}
    >
      <LevelIcon level={notice.level} />
      <div>
        {typeof notice.message === 'string' ? notice.message : <SafeHtml html={notice.message.html} />}
        {notice.detail && <p className={styles['detail']}>{notice.detail}</p>}
      </div>
      {!isBrief(notice) && notice.closable !== false && (
        <button
          type="button"
          className={`icon-button ${styles['close']}`}
          aria-label={text('app.close')}
          onClick={() => {
            // The second tap of a double tap would reach what the notice has hidden.
            ignoreTaps('page')
            notice.onClose?.()
            close(id)
          }}
        >
          <X className="icon" />
        </button>
      )}
    </div>
  )
  return (
    <>
      <div ref={page} className={styles['page-region']} aria-live="polite" />
      {region &&
        createPortal(
          <>
            {/* The strip of the page continues its bar. */}
            <div ref={strip} className={styles['lasting']} data-ground={dialogRegion ? undefined : 'ink'}>
              {reloadReason && <ReloadOffer reason={reloadReason} />}
              {boxes.filter(isLasting).map(toast)}
            </div>
            <div className={styles['toasts']}>{boxes.filter(box => !isLasting(box)).map(toast)}</div>
            {message && <p className={`snackbar-layout ${styles['snackbar']}`}>{message}</p>}
          </>,
          region,
        )}
    </>
  )
}

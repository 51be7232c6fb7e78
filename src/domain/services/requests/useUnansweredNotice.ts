import { refreshReads } from '@core/freshReads'
import { text } from '@core/i18n/text'
import { useStore } from '@core/useStore'
import { AccountStore } from '@domain/user/AccountStore'
import { openNotice } from '@ui/messages/openNotice'
import { useEffect, useEffectEvent } from 'react'
import { UnansweredStore } from './UnansweredStore'

/**
 * Keeps a notice on the screen that names the money writes of the current account whose effect is not known, whichever page or
 * start has sent them. A write leaves the notice when its answer comes. Once the user has closed the notice, its writes do not come back.
 */
export function useUnansweredNotice(): void {
  const account = useStore(AccountStore, ({ currentAccount }) => currentAccount)
  const followed = useStore(UnansweredStore, state => state.followed)
  const late = followed.flatMap(({ write, phase }) => (phase === 'late' && write.account === account ? write : []))
  const detail = late.map(({ words }) => words).join('\n')
  const forget = useEffectEvent(() => {
    for (const write of late) UnansweredStore.remove(write)
  })
  useEffect(() => {
    if (!detail) return
    // Balances and orders tell the user what has happened.
    void refreshReads()
    return openNotice('error', { message: text('app.effect_unknown'), detail, onClose: () => forget() })
  }, [detail])
}

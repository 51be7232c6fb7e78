import { refreshReads } from '@core/freshReads'
import { text } from '@core/i18n/text'
import { watchPayments } from '@core/latestPayment'
import { messageOf } from '@core/UserError'
import { useStore } from '@core/useStore'
import { type BeforeSending, FinalError } from '@domain/transactions/operations'
import { AccountStore } from '@domain/user/AccountStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { openNotice } from '@ui/messages/openNotice'
import { useEffect, useRef, useState } from 'react'
import type { Params, SendAround, ServiceCall } from './direct'
import type { Endpoint } from './Endpoint'
import type { ServiceOutcome } from './judgeReply'
import { SecurityFetchUtils } from './SecurityFetchUtils'
import { sendRecorded } from './sendRecorded'
import { keyOf, UnansweredStore } from './UnansweredStore'
import { WritesStore } from './WritesStore'

interface WriteRequest {
  /** Called for each request, after password and login. What it throws is the error of a failure. */
  readonly beforeSending?: BeforeSending | undefined
  /**
   * Names the money that the request moves: "60 ZDV → zd1f…". Until it is known whether the money has moved, a record keeps this
   * text, from which every open page and the next start tell the user.
   */
  readonly moves?: string | undefined
}

export interface ServiceWrite<Data> {
  /** Resolves to `cancelled` while the same write is running. */
  send(params: Params, request?: WriteRequest): Promise<ServiceOutcome<Data>>
  /** Whether this endpoint is writing for this subject, on whichever page it was started. */
  readonly busy: boolean
}

export interface WriteOptions {
  /** Default: `SecurityFetchUtils.post`. */
  readonly call?: ServiceCall
  /** What the request changes, such as the id of an order. Writes to different subjects run side by side. */
  readonly subject?: string | undefined
  /** Shown when the services decline, in place of their own message. */
  readonly declined?: string
  /** Keeps the write busy after a success, while a message about it shows. */
  readonly restMs?: number
  /** Whether the form's dialog is open. The user is asked about what other pages have paid since it opened, not since its page did. */
  readonly isOpen?: boolean
}

/**
 * Sends a change to the services, once at a time. Notices show everything but a success. After a success, a lost answer or a
 * `FinalError` of `beforeSending` the reads on the screen are repeated, and the write stays busy until the first answers have come.
 */
export function useServiceWrite<Data>(
  endpoint: Endpoint<Data>,
  { call = SecurityFetchUtils.post, subject = '', declined, restMs = 0, isOpen }: WriteOptions = {},
): ServiceWrite<Data> {
  const account = useStore(AccountStore, state => state.currentAccount)
  const path = String(endpoint.path)
  const key = keyOf({ account, path, subject })
  const isRunning = useStore(WritesStore, ({ running }) => running.has(key))
  /** Whether any page has just sent the same, and waits for the answer. */
  const isAwaited = useStore(UnansweredStore, () => UnansweredStore.isAwaited(key))
  /** Removes the notice about the last failure, which would stand beside the next success. */
  const endNotice = useRef(() => {})
  useEffect(() => () => endNotice.current(), [])
  const [watch, setWatch] = useState(() => ({ isOpen, ...watchPayments() }))
  if (watch.isOpen !== isOpen) setWatch({ isOpen, ...watchPayments() })
  return {
    busy: isRunning || isAwaited,
    async send(params, { beforeSending, moves } = {}) {
      const end = WritesStore.begin(key)
      if (!end) return { kind: 'cancelled' }
      endNotice.current()
      let settled: Promise<unknown> = Promise.resolve()
      try {
        // The user can correct the refused form meanwhile. `beforeSending` comes later: its checks must hold when the request goes out.
        if (!(await UnansweredStore.refusalSettled(key))) return { kind: 'cancelled' }
        const record: SendAround = send =>
          moves ? sendRecorded({ endpoint, subject, moves, mustAsk: watch.mustAsk }, send) : send()
        const outcome = await call(endpoint, params, { beforeSending, around: record })
        if (outcome.kind === 'done') settled = Promise.all([refreshReads(), wait(restMs)])
        if (outcome.kind === 'declined') {
          NotificationActions.warning(declined ?? (outcome.msg || text('app.service_refused')))
        }
        if (outcome.kind === 'failed') {
          if (outcome.wasSent || outcome.error instanceof FinalError) settled = refreshReads()
          if (!outcome.wasSent) {
            endNotice.current = openNotice('error', { message: messageOf(outcome.error), autoDismiss: 10 })
          } else if (!moves) {
            // Some services change things by a GET, whose own error does not say that it may have taken effect. This notice stays, and
            // covers nothing that the user has to compare. Writes that move money have the notice of `useUnansweredNotice`.
            endNotice.current = openNotice('error', { message: text('app.answer_lost') })
          }
        }
        return outcome
      } finally {
        void settled.then(end)
      }
    },
  }
}

function wait(ms: number): Promise<void> {
  return new Promise(resolve => setTimeout(resolve, ms))
}

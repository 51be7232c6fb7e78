import { openMessage } from '@ui/messages/openMessage'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useEffect, useState } from 'react'
import { useLocation, useNavigate } from 'react-router'
import type { Params, ServiceCall } from '../requests/direct'
import type { Endpoint } from '../requests/Endpoint'
import { useServiceWrite } from '../requests/useServiceWrite'

const ANSWER_MS = 3000

interface ApplicationOptions {
  readonly endpoint: Endpoint<unknown>
  readonly call?: ServiceCall
  /** The address of the form. The photos are at "photos" below it, on the same page. */
  readonly form: string
  /** The address of the page that shows what becomes of the application. */
  readonly status: string
  /** Whether the photos can follow. */
  readonly isComplete: boolean
  /** Whether the services have an application. There is no second one. */
  readonly hasApplied: boolean
}

/**
 * An application in two steps, a form and photos. Each has an entry in the history, so that going back from the photos leads to
 * the form and loses nothing. Once the application is sent, its answer shows for three seconds before the status does.
 */
export function useApplication({ endpoint, call, form, status, isComplete, hasApplied }: ApplicationOptions) {
  const { send, busy: isSending } = useServiceWrite(endpoint, call && { call })
  const [isSent, setSent] = useState(false)
  const busy = isSending || isSent
  const navigate = useNavigate()
  const navigateLater = useDelayedNavigation()
  const photos = `${form}/photos`
  const isThere = useLocation().pathname === photos
  const isAtPhotos = isThere && isComplete
  const isOver = hasApplied && !(busy && isAtPhotos)
  useEffect(() => {
    if (isOver) navigate(status, { replace: true })
    // After a reload the form is empty.
    else if (isThere && !isComplete) navigate(form, { replace: true })
  }, [isOver, isThere, isComplete, form, status, navigate])
  return {
    isAtPhotos,
    openPhotos: () => navigate(photos),
    /** The form is always the previous entry. */
    leavePhotos: () => navigate(-1),
    /** Whether the status is about to replace the page. */
    isOver,
    /** Also after a success, until the status shows. */
    busy,
    async apply(params: Params): Promise<void> {
      const outcome = await send(params)
      if (outcome.kind !== 'done') return
      // A success without a text needs none: the status shows the application.
      openMessage(outcome.msg, ANSWER_MS)
      setSent(true)
      navigateLater(status, ANSWER_MS, { replace: true })
    },
  }
}

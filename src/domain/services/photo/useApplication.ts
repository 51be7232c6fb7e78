import { openMessage } from '@ui/messages/openMessage'
import { usePageStep } from '@ui/usePageStep'
import { useEffect } from 'react'
import { useNavigate } from 'react-router'
import type { Params, ServiceCall } from '../requests/direct'
import type { Endpoint } from '../requests/Endpoint'
import { useFinalWrite } from '../requests/useFinalWrite'

const ANSWER_MS = 3000

export interface ApplicationOptions {
  readonly endpoint: Endpoint<unknown>
  readonly call?: ServiceCall
  /** The address of the page that shows what becomes of the application. */
  readonly status: string
  /** Whether the photos can follow. */
  readonly isComplete: boolean
  /** Whether the services have an application. There is no second one. */
  readonly hasApplied: boolean
}

/**
 * An application in two steps, a form and photos, which are at "photos" below the address of the page. Once the application is sent,
 * its answer shows for three seconds before the status does.
 */
export function useApplication({ endpoint, call, status, isComplete, hasApplied }: ApplicationOptions) {
  const { send, busy } = useFinalWrite(endpoint, {
    ...(call && { call }),
    next: status,
    answerMs: ANSWER_MS,
    replace: true,
  })
  const navigate = useNavigate()
  const { isOpen: isAtPhotos, open, leave } = usePageStep('photos', isComplete)
  const isOver = hasApplied && !(busy && isAtPhotos)
  useEffect(() => {
    if (isOver) navigate(status, { replace: true })
  }, [isOver, status, navigate])
  return {
    isAtPhotos,
    openPhotos: open,
    leavePhotos: leave,
    /** Whether the status is about to replace the page. */
    isOver,
    /** Also after a success, until the status shows. */
    busy,
    async apply(params: Params): Promise<void> {
      const outcome = await send(params)
      // A success without a text needs none: the status shows the application.
      if (outcome.kind === 'done') openMessage(outcome.msg, ANSWER_MS)
    },
  }
}

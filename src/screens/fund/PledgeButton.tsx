import { asMarkup } from '@core/i18n/asMarkup'
import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { isDone } from '@domain/services/requests/judgeReply'
import { notifyRefusal } from '@domain/services/requests/notifyRefusal'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { Button } from '@ui/Button'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useState } from 'react'
import { useText } from './text'

interface Props {
  label: string
  question: string
  /** Returns a sentence for the user. */
  endpoint: Endpoint<string>
  params: Params
  onDone(): void
}

/** Applies for a pledge or its return. The question stays open until the service has accepted it. */
export function PledgeButton({ label, question, endpoint, params, onDone }: Props) {
  const text = useText()
  const [isAsking, setAsking] = useState(false)
  const application = useServiceWrite(endpoint)
  const apply = async () => {
    const outcome = await application.send({ ...params, token: 'token' })
    if (!isDone(outcome)) return notifyRefusal(outcome)
    setAsking(false)
    // Short, because it covers the tabs.
    NotificationActions.success({ message: asMarkup(outcome.data), autoDismiss: 3 })
    onDone()
  }
  return (
    <>
      <Button onClick={() => setAsking(true)}>{label}</Button>
      <AlertDialog
        open={isAsking}
        action={[
          { label: text('settings.yes'), run: apply, busy: application.busy },
          { label: text('settings.no'), run: () => setAsking(false) },
        ]}
      >
        <p>{question}</p>
      </AlertDialog>
    </>
  )
}

import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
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
  /** Id of the order or the pledge. */
  id: string
  /** Names the order. */
  name: string
}

/** Applies for a pledge or its return. The question stays open until the service has accepted it. */
export function PledgeButton({ label, question, endpoint, params, id, name }: Props) {
  const text = useText()
  const [isAsking, setAsking] = useState(false)
  const application = useServiceWrite(endpoint, { subject: id })
  const apply = async () => {
    const outcome = await application.send({ ...params, token: 'token' }, { moves: `${label}: ${name}` })
    if (outcome.kind !== 'done') return
    setAsking(false)
    // Short, because it covers the tabs.
    NotificationActions.success({ message: outcome.data, detail: name, autoDismiss: 3 })
  }
  return (
    <>
      <Button busy={application.busy} onClick={() => setAsking(true)}>
        {label}
      </Button>
      <AlertDialog
        open={isAsking}
        action={[
          { label: text('settings.yes'), run: apply, busy: application.busy },
          { label: text('settings.no'), run: () => setAsking(false) },
        ]}
      >
        <p>{question}</p>
        <p>{name}</p>
      </AlertDialog>
    </>
  )
}

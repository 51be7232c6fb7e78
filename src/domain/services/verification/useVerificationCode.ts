import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { openMessage } from '@ui/messages/openMessage'
import { useTask } from '@ui/useTask'
import { useTimeout } from '@ui/useTimeout'
import { useState } from 'react'
import * as v from 'valibot'
import { text } from '../text'
import { useBtsAccountInfo } from '../useBtsAccountInfo'
import { codeError } from './codeError'
import { type CodePurpose, codeRequests } from './codeRequests'
import { contactsOf } from './contactsOf'

/** Says where the latest code has gone: phones can unload the page while its user reads it. */
const RECEIVER = 'codeReceiver'

/** Verifies a contact by a code. `onVerified` gets the services' reply in the scenes "03" and "17". */
export function useVerificationCode(purpose: CodePurpose, onVerified: (data?: string) => void) {
  const { scene } = purpose
  const requests = codeRequests(purpose)
  const info = useBtsAccountInfo({ call: requests.readContacts, account: requests.btsAccount })
  const [receiverType, choose] = useState(() => storage.get(RECEIVER, v.picklist(['mobile', 'email']), undefined))
  const [code, setCode] = useState('')
  /** Counts the attempts. Another code can be requested after each one. */
  const [round, setRound] = useState(0)
  const later = useTimeout()
  const isSecure = scene === '03' || scene === '17'

  const contacts = info.data && contactsOf(info.data)
  const contact = contacts?.find(other => other.receiverType === receiverType) ?? contacts?.[0]

  // The requests of a login show no notices.
  const hasNotice = scene !== '17'

  const verifying = useTask(async () => {
    // Such as after a double press of the enter key that has opened the form.
    if (!code.trim()) throw new UserError(text('webapp.account.certification.validCodeInput'))
    const outcome = contact && (await requests.verify(contact, code.trim()))
    // The services have not checked the code: the user has cancelled the login that they want. A login itself asks for none.
    if (!outcome || outcome.kind === 'cancelled' || (outcome.kind === 'session' && scene !== '17')) return
    if (!isSecure) setRound(round + 1)
    if (outcome.kind !== 'done')
      throw new UserError(codeError(outcome, text('webapp.certification.validError'), hasNotice))
    storage.remove(RECEIVER)
    if (isSecure) {
      // Short, because it covers the tabs of the next page.
      NotificationActions.success({ message: text('webapp.certification.validSuccess'), autoDismiss: 3 })
      onVerified(outcome.data)
      return
    }
    openMessage(text('webapp.certification.validSuccess'))
    // Keeps the form busy until `onVerified`.
    await new Promise<void>(resolve => later(2000, resolve))
    onVerified()
  })

  const ask = async (): Promise<boolean> => {
    verifying.clear()
    if (!contact) return false
    // Keeps the contact if another page binds one that comes first, and after a restart.
    choose(contact.receiverType)
    storage.remember(RECEIVER, contact.receiverType)
    const outcome = await requests.send(contact)
    if (outcome.kind === 'done') return true
    if (outcome.kind === 'cancelled') return false
    throw new UserError(codeError(outcome, text('webapp.account.certification.validCodeError'), hasNotice))
  }

  return {
    info,
    contacts,
    contact,
    choose,
    code,
    setCode: (value: string) => {
      verifying.clear()
      setCode(value)
    },
    round,
    ask,
    verifying,
  }
}

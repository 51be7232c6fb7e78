import { apiConfig } from '@core/config'
import type { PlainKey } from '@core/i18n/keys'
import type { account } from '@core/i18n/texts/account'
import { UserError } from '@core/UserError'
import { Input } from '@domain/services/form/Input'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { isDone } from '@domain/services/requests/judgeReply'
import { throughLogin } from '@domain/services/requests/throughLogin'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { CodeField } from '@domain/services/verification/CodeField'
import { codeError } from '@domain/services/verification/codeError'
import { WithdrawCertification } from '@domain/services/verification/WithdrawCertification'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { Submit } from '@ui/fields/Submit'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useFormErrors } from '@ui/useFormErrors'
import { type ComponentProps, type ReactNode, useState } from 'react'
import * as v from 'valibot'
import { useText } from './text'

type Label = PlainKey<[typeof account]>

export interface ContactKind {
  /** In the account's record. */
  readonly field: 'userMobile' | 'emailAddress'
  /** What the code to a bound contact is asked for. */
  readonly scene: '05' | '06'
  /** Returns a text for the user. */
  readonly endpoint: Endpoint<string>
  /** The binding request calls the contact so. */
  readonly parameter: 'mobile' | 'email'
  /** Other parameters that the binding request needs. */
  readonly fixed?: { readonly token: 'token' }
  isValid(typed: string): boolean
  readonly label: Label
  readonly placeholder: Label
  readonly error: Label
  readonly input: Pick<ComponentProps<typeof Input>, 'kind' | 'icon' | 'inputMode' | 'autoComplete'>
}

const newContactCode: Endpoint<unknown> = { path: apiConfig.GET_VALID_CODE, data: v.unknown() }
const sendCode = throughLogin(FetchUtil.get)
/** How long the answer shows before the certification centre does. */
const ANSWER_MS = 3000

interface ContactBindingProps {
  account: string
  contact: ContactKind
  /** Leads the typed text in what the services get. */
  prefix?: string
  /** Stands behind the typed text. */
  after?: ReactNode
}

/**
 * Binds a contact with the code that was sent to it. Where one is bound already, the user first enters a code that was sent to
 * a bound contact.
 */
export function ContactBinding({ account, contact, prefix = '', after }: ContactBindingProps) {
  const text = useText()
  const { data: info, loading, reload } = useBtsAccountInfo()
  const [typed, setTyped] = useState('')
  const [validCode, setValidCode] = useState('')
  const [endProof, setEndProof] = useState<(hasProved: boolean) => void>()
  const [isBound, setBound] = useState(false)
  const { send, busy } = useServiceWrite(contact.endpoint, FetchUtil.get)
  const navigateLater = useDelayedNavigation()
  const { shown, leave, passes } = useFormErrors<'contact' | 'code', Label>({
    contact: contact.isValid(typed) ? undefined : contact.error,
    code: validCode.trim() ? undefined : 'webapp.account.certification.validCodeInput',
  })
  if (loading) return <Loading />
  if (!info) return <LoadAgain onRetry={reload} />

  const receiver = prefix + typed
  /** Shows the code step until the user has proved to hold a bound contact, or has gone back. */
  const prove = () =>
    new Promise<boolean>(resolve =>
      setEndProof(() => (hasProved: boolean) => {
        setEndProof(undefined)
        resolve(hasProved)
      }),
    )
  const ask = async () => {
    leave('contact')
    if (!contact.isValid(typed)) return false
    if (info[contact.field] && !(await prove())) return false
    const outcome = await sendCode(newContactCode, { btsAccount: account, receiver })
    if (isDone(outcome)) return true
    throw new UserError(codeError(outcome, text('webapp.account.certification.validCodeError')))
  }
  const bind = async (form: HTMLFormElement) => {
    if (!passes()) return focusMissing(form)
    const outcome = await send({
      btsAccount: account,
      [contact.parameter]: receiver,
      ...contact.fixed,
      validCode: validCode.trim(),
    })
    if (isDone(outcome)) {
      setBound(true)
      NotificationActions.success(outcome.data || outcome.msg || text('webapp.certification.validSuccess'))
      navigateLater('/account/certification', ANSWER_MS)
    } else if (outcome.kind === 'ok') NotificationActions.error(outcome.msg)
  }
  return (
    <>
      {endProof && (
        <Screen>
          <WithdrawCertification scene={contact.scene} onSubmit={() => endProof(true)} />
          <button type="button" className="text-button" onClick={() => endProof(false)}>
            {text('webapp.certification.return')}
          </button>
        </Screen>
      )}
      <Screen hidden={endProof !== undefined}>
        <Form busy={busy || isBound} onSubmit={bind}>
          <Input
            {...contact.input}
            label={text(contact.label)}
            placeholder={text(contact.placeholder)}
            value={typed}
            onValue={setTyped}
            onLeave={() => typed && leave('contact')}
            error={shown.contact && text(shown.contact)}
            after={after}
          />
          <CodeField value={validCode} onValue={setValidCode} ask={ask} error={shown.code && text(shown.code)} />
          <Submit>{text('webapp.account.certification.toBind')}</Submit>
        </Form>
      </Screen>
    </>
  )
}

import type { PlainKey } from '@core/i18n/keys'
import type { account } from '@core/i18n/texts/account'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { BehindCodeStep } from '@domain/services/verification/BehindCodeStep'
import { CodeField } from '@domain/services/verification/CodeField'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { Submit } from '@ui/fields/Submit'
import { Loading } from '@ui/Loading'
import { useFormErrors } from '@ui/useFormErrors'
import { type ComponentProps, type ReactNode, useState } from 'react'
import { useText } from './text'
import { type BindingService, useBinding } from './useBinding'

type Label = PlainKey<[typeof account]>

export interface ContactKind extends BindingService {
  isValid(typed: string): boolean
  readonly label: Label
  readonly placeholder: Label
  readonly error: Label
  readonly input: Pick<ComponentProps<typeof Field>, 'kind' | 'icon' | 'inputMode' | 'autoComplete'>
  readonly codeInputMode: ComponentProps<typeof CodeField>['inputMode']
}

interface ContactBindingProps {
  account: string
  contact: ContactKind
  /** Put before the typed text in what the services get. */
  prefix?: string
  /** Shown behind the typed text. */
  after?: ReactNode
}

/** A form for a new contact and the code that was sent to it. */
export function ContactBinding({ account, contact, prefix = '', after }: ContactBindingProps) {
  const text = useText()
  const [typed, setTyped] = useState('')
  const [validCode, setValidCode] = useState('')
  const [isCodeMissed, setCodeMissed] = useState(false)
  const { shown, leave, passes } = useFormErrors({ contact: contact.isValid(typed) ? undefined : contact.error })
  const { record, codeStep, busy, askCode, bind } = useBinding(account, contact, prefix + typed)
  if (record.loading) return <Loading />
  if (!record.data) return <ReadAgain {...record} />

  const ask = async () => {
    setCodeMissed(false)
    leave('contact')
    return contact.isValid(typed) && askCode()
  }
  const submit = (form: HTMLFormElement) => {
    const code = validCode.trim()
    setCodeMissed(code === '')
    if (passes() && code) bind(code)
    else focusMissing(form)
  }
  return (
    <BehindCodeStep codeStep={codeStep}>
      <Form busy={busy} onSubmit={submit}>
        <Field
          withoutSpace
          // Room for eleven digits.
          size={9}
          {...contact.input}
          label={text(contact.label)}
          placeholder={text(contact.placeholder)}
          value={typed}
          onValue={setTyped}
          onBlur={() => typed && leave('contact')}
          error={shown.contact && text(shown.contact)}
          after={after}
        />
        <CodeField
          value={validCode}
          onValue={setValidCode}
          ask={ask}
          inputMode={contact.codeInputMode}
          error={isCodeMissed && !validCode ? text('webapp.account.certification.validCodeInput') : undefined}
        />
        <Submit>{text('webapp.account.certification.toBind')}</Submit>
      </Form>
    </BehindCodeStep>
  )
}

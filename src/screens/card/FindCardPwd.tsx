import { apiConfig } from '@core/config'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { sentence } from '@domain/services/requests/sentence'
import { BehindCodeStep } from '@domain/services/verification/BehindCodeStep'
import { useCodeStep } from '@domain/services/verification/useCodeStep'
import { ButtonLink } from '@ui/ButtonLink'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useState } from 'react'
import { SecurityFields, type SecurityQuestion, securityQuestions } from './SecurityFields'
import { emptyEntry, entryError } from './securityEntry'
import { useText } from './text'
import { useCardChange } from './useCardChange'

const ownQuestions: Endpoint<readonly SecurityQuestion[]> = {
  path: apiConfig.listAccountSecurityQuestion,
  data: securityQuestions,
  code1Only: true,
}
const reset: Endpoint<string> = { path: apiConfig.setCardPin, data: sentence }

/** Sets a new PIN for the card, after the answer to a security question and a verification code. */
export default function FindCardPwd() {
  const text = useText()
  const [entry, setEntry] = useState(emptyEntry)
  const { codeStep, verify } = useCodeStep()
  const { change, busy } = useCardChange(reset)
  const submit = async () => {
    const error = entryError(entry)
    if (error) {
      const level = error === 'webapp.account.creditVerify.tip6' ? 'error' : 'warning'
      NotificationActions[level](text(error))
    } else if (await verify({ scene: '07' })) {
      change({ answer: entry.answer, questionId: entry.questionId, pwd: entry.pin })
    }
  }
  return (
    <BehindCodeStep codeStep={codeStep}>
      <Form busy={busy} onSubmit={submit}>
        <SecurityFields
          questions={ownQuestions}
          prompts={{
            question: 'webapp.account.creditVerify.chooseQuestion',
            pin: 'webapp.account.creditVerify.inputNewPwd',
            pinAgain: 'webapp.account.creditVerify.confirmNewPwd',
          }}
          entry={entry}
          onEntry={setEntry}
        />
        <div className="actions">
          <ButtonLink to="/account/creditCard">{text('zorbFunds.cancel')}</ButtonLink>
          <Submit>{text('webapp.account.creditVerify.findConfirm')}</Submit>
        </div>
      </Form>
    </BehindCodeStep>
  )
}

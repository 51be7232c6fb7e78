import { apiConfig } from '@core/config'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { sentence } from '@domain/services/requests/sentence'
import { ButtonLink } from '@ui/ButtonLink'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import { SecurityFields, type SecurityQuestion, securityQuestions } from './SecurityFields'
import { emptyEntry, entryError } from './securityEntry'
import { useText } from './text'
import { useCardChange } from './useCardChange'

const allQuestions: Endpoint<readonly SecurityQuestion[]> = {
  path: apiConfig.getSecurityQuestion,
  data: securityQuestions,
  code1Only: true,
}

const activation: Endpoint<string> = { path: apiConfig.setAnswerAndPwd, data: sentence }

/** Activates a card that the user has received. */
export default function CreditCardActive() {
  const text = useText()
  const [cardNumber, setCardNumber] = useState('')
  const [security, setSecurity] = useState(emptyEntry)
  const { change, busy } = useCardChange(activation)
  const submit = () => {
    const { questionId, answer, pin } = security
    const error = entryError({ ...security, cardNumber })
    if (error) NotificationActions.warning(text(error))
    else change({ answer, questionId, pwd: pin, cardNumber })
  }
  return (
    <Screen>
      <Form busy={busy} onSubmit={submit}>
        <Field
          withoutSpace
          label={text('webapp.account.creditVerify.cardNum')}
          placeholder={text('webapp.account.creditVerify.cardNums')}
          inputMode="numeric"
          value={cardNumber}
          onValue={setCardNumber}
        />
        <SecurityFields
          questions={allQuestions}
          headings={{
            question: 'webapp.account.creditVerify.setQuestion',
            pin: 'webapp.account.creditVerify.setPwd',
          }}
          prompts={{
            question: 'webapp.account.creditVerify.inputQuestion',
            pin: 'webapp.account.creditVerify.inputPwd',
            pinAgain: 'webapp.account.creditVerify.inputPwdAgain',
          }}
          entry={security}
          onEntry={setSecurity}
        />
        <div className="actions">
          <ButtonLink to="/account/creditCard">{text('zorbFunds.cancel')}</ButtonLink>
          <Submit>{text('webapp.account.creditVerify.active')}</Submit>
        </div>
      </Form>
    </Screen>
  )
}

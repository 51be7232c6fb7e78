import { apiConfig } from '@core/config'
import { PhotoStep } from '@domain/services/photo/PhotoStep'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { isDone } from '@domain/services/requests/judgeReply'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { useCountries } from '@domain/services/useCountries'
import { needsAccount } from '@domain/user/needsAccount'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { openMessage } from '@ui/messages/openMessage'
import { Screen } from '@ui/Screen'
import { useDelayedNavigation } from '@ui/useDelayedNavigation'
import { useState } from 'react'
import * as v from 'valibot'
import { ApplicationStep } from './ApplicationStep'
import { type ApplicationForm, emptyApplication } from './applicationForm'
import { cardApplication } from './cardApplication'
import { useText } from './text'

const application: Endpoint<unknown> = { path: apiConfig.creditApply, data: v.unknown() }
/** How long the answer shows. After a success the card's page opens then. */
const ANSWER_MS = 3000

/** The application for a debit card: who the user is, then photos of the documents. */
export default needsAccount(function CreditVerified() {
  const text = useText()
  const { countries, loading, reload } = useCountries()
  const [form, setForm] = useState(emptyApplication)
  const [isAtPhotos, setAtPhotos] = useState(false)
  const [isSent, setSent] = useState(false)
  const { send, busy } = useServiceWrite(application, FetchUtil.post)
  const navigateLater = useDelayedNavigation()
  if (loading) return <Loading />
  if (!countries) return <LoadAgain onRetry={reload} />

  const change = (changes: Partial<ApplicationForm>) => setForm(current => ({ ...current, ...changes }))
  const submit = async () => {
    const outcome = await send(cardApplication(form))
    // A success without a text needs none: the next screen shows the application.
    if (outcome.kind === 'ok')
      openMessage(outcome.msg || (isDone(outcome) ? '' : text('app.service_refused')), ANSWER_MS)
    if (!isDone(outcome)) return
    setSent(true)
    navigateLater('/account/creditCard', ANSWER_MS)
  }
  const photoOf = (name: 'passportImage' | 'addressImage' | 'holdCertificateImage') => ({
    address: form[name],
    onAddress: (address: string) => change({ [name]: address }),
  })
  return (
    <>
      <Screen hidden={isAtPhotos}>
        <ApplicationStep {...{ countries, form }} onChange={change} onNext={() => setAtPhotos(true)} />
      </Screen>
      <Screen hidden={!isAtPhotos}>
        <PhotoStep
          hint={text('webapp.account.certification.imageFormat')}
          photos={[
            {
              sample: <DocumentFront />,
              heading: text('webapp.account.creditVerify.upload1'),
              text: text('webapp.account.creditVerify.upload2'),
              ...photoOf('passportImage'),
            },
            {
              sample: <DocumentBack />,
              heading: text('webapp.account.creditVerify.upload3'),
              text: text('webapp.account.creditVerify.upload4'),
              ...photoOf('addressImage'),
            },
            {
              sample: <HeldDocument />,
              heading: text('webapp.account.creditVerify.upload5'),
              text: `${text('webapp.account.creditVerify.upload6')}${text('webapp.account.creditVerify.upload7')}`,
              ...photoOf('holdCertificateImage'),
            },
          ]}
          busy={busy || isSent}
          onSubmit={submit}
          onBack={() => setAtPhotos(false)}
        />
      </Screen>
    </>
  )
})

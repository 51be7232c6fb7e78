import { apiConfig } from '@core/config'
import { PhotoStep } from '@domain/services/photo/PhotoStep'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useApplication } from '@domain/services/useApplication'
import { useCountries } from '@domain/services/useCountries'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import * as v from 'valibot'
import { ApplicationStep } from './ApplicationStep'
import { type ApplicationForm, emptyApplication } from './applicationForm'
import { cardApplication } from './cardApplication'
import { useText } from './text'

const application: Endpoint<unknown> = { path: apiConfig.creditApply, data: v.unknown() }

/** The application for a debit card: who the user is, then photos of the documents. */
export default function CreditVerified() {
  const text = useText()
  const { countries, loading, reload } = useCountries()
  const [form, setForm] = useState(emptyApplication)
  const [isAtPhotos, setAtPhotos] = useState(false)
  const { apply, busy } = useApplication(application, '/account/creditCard', FetchUtil.post)
  if (loading) return <Loading />
  if (!countries) return <LoadAgain onRetry={reload} />

  const change = (changes: Partial<ApplicationForm>) => setForm(current => ({ ...current, ...changes }))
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
          busy={busy}
          onSubmit={() => apply(cardApplication(form))}
          onBack={() => setAtPhotos(false)}
        />
      </Screen>
    </>
  )
}

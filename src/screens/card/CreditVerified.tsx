import { apiConfig } from '@core/config'
import { PhotoStep } from '@domain/services/photo/PhotoStep'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import { useApplication } from '@domain/services/photo/useApplication'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import { useCountries } from '@domain/services/useCountries'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import * as v from 'valibot'
import { ApplicationStep } from './ApplicationStep'
import { applicationErrors } from './applicationErrors'
import { type ApplicationForm, countryOf, emptyApplication } from './applicationForm'
import { cardApplication } from './cardApplication'
import { useText } from './text'
import { useApplicationStatus } from './useApplicationStatus'

const application: Endpoint<unknown> = { path: apiConfig.creditApply, data: v.unknown() }

/** The application for a debit card: who the user is, then photos of the documents. */
export default function CreditVerified({ account }: { account: string }) {
  const text = useText()
  const { countries, ...list } = useCountries()
  const earlier = useApplicationStatus(account)
  const [form, setForm] = useState(emptyApplication)
  const { isAtPhotos, openPhotos, leavePhotos, isOver, busy, apply } = useApplication({
    endpoint: application,
    call: FetchUtil.post,
    form: '/account/credit-verified',
    status: '/account/creditCard',
    isComplete: Object.keys(applicationErrors(form)).length === 0 && countryOf(form, countries) !== undefined,
    hasApplied: Boolean(earlier.data),
  })
  if (list.loading || earlier.loading || isOver) return <Loading />
  if (!countries) return <LoadAgain onRetry={list.reload} />
  if (earlier.data === undefined) return <LoadAgain onRetry={earlier.reload} />

  const change = (changes: Partial<ApplicationForm>) => setForm(current => ({ ...current, ...changes }))
  const photoOf = (name: 'passportImage' | 'addressImage' | 'holdCertificateImage') => ({
    address: form[name],
    onAddress: (address: string) => change({ [name]: address }),
  })
  return (
    <>
      <Screen hidden={isAtPhotos}>
        <ApplicationStep {...{ countries, form, busy }} onChange={change} onNext={openPhotos} />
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
          onBack={leavePhotos}
        />
      </Screen>
    </>
  )
}

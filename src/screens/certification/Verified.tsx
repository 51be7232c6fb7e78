import { apiConfig } from '@core/config'
import { PhotoStep } from '@domain/services/photo/PhotoStep'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import { useApplication } from '@domain/services/photo/useApplication'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import { useCountries } from '@domain/services/useCountries'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import * as v from 'valibot'
import { RealNameStep } from './RealNameStep'
import { realNameErrors } from './realNameErrors'
import { emptyForm, type RealNameForm, shownForm } from './realNameForm'
import { useText } from './text'

const application: Endpoint<unknown> = { path: apiConfig.AUTH_REAL_NAME, data: v.unknown() }

/** Proof of identity: who the user is, then photos of the document. */
export default function Verified({ account }: { account: string }) {
  const text = useText()
  const { countries, ...list } = useCountries()
  const record = useBtsAccountInfo()
  const [typed, setTyped] = useState(emptyForm)
  const form = shownForm(typed, countries)
  const { isAtPhotos, openPhotos, leavePhotos, isOver, busy, apply } = useApplication({
    endpoint: application,
    form: '/account/certification/verified',
    status: '/account/certification',
    isComplete: Object.values(realNameErrors(form)).every(error => !error),
    hasApplied: Object.values(realNameFlags).some(flag => flag === record.data?.realNameFlag),
  })
  if (list.loading || record.loading || isOver) return <Loading />
  if (!countries) return <LoadAgain onRetry={list.reload} />
  if (!record.data) return <LoadAgain onRetry={record.reload} />

  const change = (changes: Partial<RealNameForm>) => setTyped(current => ({ ...current, ...changes }))
  const submit = () => {
    const { accountSex, address, career, country, idBackImage, idFrontImage, idHandImage, idNumber, idType, realName } =
      form
    return apply({
      address,
      btsAccount: account,
      career,
      country,
      idBackImage,
      idFrontImage,
      idHandImage,
      idNumber,
      idType,
      realName,
      sex: accountSex,
      token: 'token',
    })
  }
  const photoOf = (name: 'idHandImage' | 'idFrontImage' | 'idBackImage') => ({
    address: form[name],
    onAddress: (address: string) => change({ [name]: address }),
  })
  return (
    <>
      <Screen hidden={isAtPhotos}>
        <RealNameStep {...{ countries, typed, form, busy }} onChange={change} onNext={openPhotos} />
      </Screen>
      <Screen hidden={!isAtPhotos}>
        <PhotoStep
          hint={
            <>
              {text('webapp.account.certification.advanced')}
              <br />
              {text('webapp.account.certification.imageFormat')}
            </>
          }
          photos={[
            {
              sample: <HeldDocument />,
              heading: text('webapp.account.certification.upload0'),
              text: text('webapp.account.certification.upload1'),
              ...photoOf('idHandImage'),
            },
            {
              sample: <DocumentFront />,
              heading: text('webapp.account.certification.upload2'),
              text: text('webapp.account.certification.upload3'),
              ...photoOf('idFrontImage'),
            },
            {
              sample: <DocumentBack />,
              heading: text('webapp.account.certification.upload4'),
              text: text('webapp.account.certification.upload3'),
              ...photoOf('idBackImage'),
            },
          ]}
          busy={busy}
          onSubmit={submit}
          onBack={leavePhotos}
        />
      </Screen>
    </>
  )
}

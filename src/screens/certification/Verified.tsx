import { apiConfig } from '@core/config'
import { PhotoStep } from '@domain/services/photo/PhotoStep'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useApplication } from '@domain/services/useApplication'
import { useCountries } from '@domain/services/useCountries'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import * as v from 'valibot'
import { RealNameStep } from './RealNameStep'
import { emptyForm, type RealNameForm, shownForm } from './realNameForm'
import { useText } from './text'

const application: Endpoint<unknown> = { path: apiConfig.AUTH_REAL_NAME, data: v.unknown() }

/** The application for certification: who the user is, then photos of the document. */
export default function Verified({ account }: { account: string }) {
  const text = useText()
  const { countries, loading, reload } = useCountries()
  const [typed, setTyped] = useState(emptyForm)
  const [isAtPhotos, setAtPhotos] = useState(false)
  const { apply, busy } = useApplication(application, '/account/certification')
  if (loading) return <Loading />
  if (!countries) return <LoadAgain onRetry={reload} />

  const form = shownForm(typed, countries)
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
        <RealNameStep {...{ countries, typed, form }} onChange={change} onNext={() => setAtPhotos(true)} />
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
          onBack={() => setAtPhotos(false)}
        />
      </Screen>
    </>
  )
}

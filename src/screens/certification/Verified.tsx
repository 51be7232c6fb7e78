import { apiConfig } from '@core/config'
import { PhotoStep } from '@domain/services/photo/PhotoStep'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import type { Endpoint } from '@domain/services/requests/Endpoint'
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
import { RealNameStep } from './RealNameStep'
import { emptyForm, type RealNameForm, shownForm } from './realNameForm'
import { useText } from './text'

const application: Endpoint<unknown> = { path: apiConfig.AUTH_REAL_NAME, data: v.unknown() }
/** How long the answer shows. After a success the certification centre opens then. */
const ANSWER_MS = 3000

/** The application for certification: who the user is, then photos of the document. */
export default needsAccount(function Verified({ account }) {
  const text = useText()
  const { countries, loading, reload } = useCountries()
  const [typed, setTyped] = useState(emptyForm)
  const [isAtPhotos, setAtPhotos] = useState(false)
  const [isSent, setSent] = useState(false)
  const { send, busy } = useServiceWrite(application)
  const navigateLater = useDelayedNavigation()
  if (loading) return <Loading />
  if (!countries) return <LoadAgain onRetry={reload} />

  const form = shownForm(typed, countries)
  const change = (changes: Partial<RealNameForm>) => setTyped(current => ({ ...current, ...changes }))
  const submit = async () => {
    const { accountSex, address, career, country, idBackImage, idFrontImage, idHandImage, idNumber, idType, realName } =
      form
    const outcome = await send({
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
    // A success without a text needs none: the next screen shows the application.
    if (outcome.kind === 'ok')
      openMessage(outcome.msg || (isDone(outcome) ? '' : text('app.service_refused')), ANSWER_MS)
    if (!isDone(outcome)) return
    setSent(true)
    navigateLater('/account/certification', ANSWER_MS)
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
          busy={busy || isSent}
          onSubmit={submit}
          onBack={() => setAtPhotos(false)}
        />
      </Screen>
    </>
  )
})

import { apiConfig } from '@core/config'
import { Application } from '@domain/services/photo/Application'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { realNameFlags, useBtsAccountInfo } from '@domain/services/useBtsAccountInfo'
import * as v from 'valibot'
import { RealNameStep } from './RealNameStep'
import { realNameErrors } from './realNameErrors'
import { emptyForm, realNameApplication, shownForm } from './realNameForm'
import { useText } from './text'

const application: Endpoint<unknown> = { path: apiConfig.AUTH_REAL_NAME, data: v.unknown() }

/** Proof of identity: who the user is, then photos of the document. */
export default function Verified({ account }: { account: string }) {
  const text = useText()
  const record = useBtsAccountInfo()
  return (
    <Application
      endpoint={application}
      status="/account/certification"
      earlier={record}
      hasApplied={Object.values(realNameFlags).some(flag => flag === record.data?.realNameFlag)}
      emptyForm={emptyForm}
      FormStep={RealNameStep}
      isComplete={(form, countries) => Object.values(realNameErrors(shownForm(form, countries))).every(error => !error)}
      recordOf={(form, countries) => realNameApplication(account, shownForm(form, countries))}
      hint={
        <>
          {text('webapp.account.certification.advanced')}
          <br />
          {text('webapp.account.certification.imageFormat')}
        </>
      }
      photos={[
        {
          field: 'idHandImage',
          sample: <HeldDocument />,
          heading: text('webapp.account.certification.upload0'),
          text: text('webapp.account.certification.upload1'),
        },
        {
          field: 'idFrontImage',
          sample: <DocumentFront />,
          heading: text('webapp.account.certification.upload2'),
          text: text('webapp.account.certification.upload3'),
        },
        {
          field: 'idBackImage',
          sample: <DocumentBack />,
          heading: text('webapp.account.certification.upload4'),
          text: text('webapp.account.certification.upload3'),
        },
      ]}
    />
  )
}

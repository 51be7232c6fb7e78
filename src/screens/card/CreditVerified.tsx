import { apiConfig } from '@core/config'
import { Application } from '@domain/services/photo/Application'
import { DocumentBack, DocumentFront, HeldDocument } from '@domain/services/photo/samples'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { FetchUtil } from '@domain/services/requests/FetchUtil'
import * as v from 'valibot'
import { ApplicationStep } from './ApplicationStep'
import { applicationErrors } from './applicationErrors'
import { countryOf, emptyApplication } from './applicationForm'
import { cardApplication } from './cardApplication'
import { useText } from './text'
import { useApplicationStatus } from './useApplicationStatus'

const application: Endpoint<unknown> = { path: apiConfig.creditApply, data: v.unknown() }

/** The application for a debit card: who the user is, then photos of the documents. */
export default function CreditVerified({ account }: { account: string }) {
  const text = useText()
  const earlier = useApplicationStatus(account)
  return (
    <Application
      endpoint={application}
      call={FetchUtil.post}
      status="/account/creditCard"
      earlier={earlier}
      hasApplied={Boolean(earlier.data)}
      emptyForm={emptyApplication}
      FormStep={ApplicationStep}
      isComplete={(form, countries) =>
        Object.keys(applicationErrors(form)).length === 0 && countryOf(form, countries) !== undefined
      }
      recordOf={cardApplication}
      hint={text('webapp.account.certification.imageFormat')}
      photos={[
        {
          field: 'passportImage',
          sample: <DocumentFront />,
          heading: text('webapp.account.creditVerify.upload1'),
          text: text('webapp.account.creditVerify.upload2'),
        },
        {
          field: 'addressImage',
          sample: <DocumentBack />,
          heading: text('webapp.account.creditVerify.upload3'),
          text: text('webapp.account.creditVerify.upload4'),
        },
        {
          field: 'holdCertificateImage',
          sample: <HeldDocument />,
          heading: text('webapp.account.creditVerify.upload5'),
          text: `${text('webapp.account.creditVerify.upload6')}${text('webapp.account.creditVerify.upload7')}`,
        },
      ]}
    />
  )
}

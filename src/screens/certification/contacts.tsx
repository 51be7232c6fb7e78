import { apiConfig } from '@core/config'
import { IntlStore } from '@core/i18n/IntlStore'
import { isEmailAddress } from '@core/isEmailAddress'
import { useStore } from '@core/useStore'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { sentence } from '@domain/services/requests/sentence'
import { useCountries } from '@domain/services/useCountries'
import { Select } from '@ui/fields/Select'
import { Loading } from '@ui/Loading'
import { Mail, Smartphone } from 'lucide-react'
import { useState } from 'react'
import { ContactBinding, type ContactKind } from './ContactBinding'
import styles from './contacts.module.css'
import { useText } from './text'

const mobile: ContactKind = {
  field: 'userMobile',
  scene: '06',
  endpoint: { path: apiConfig.BIND_MOBILE, data: sentence },
  parameter: 'mobile',
  fixed: { token: 'token' },
  isValid: typed => /^\d+$/.test(typed),
  label: 'webapp.account.phone',
  placeholder: 'webapp.account.certification.phoneInput',
  error: 'webapp.account.certification.phoneError',
  input: { kind: 'number', icon: <Smartphone className="icon" />, inputMode: 'numeric', autoComplete: 'tel-national' },
  codeInputMode: 'numeric',
}

const email: ContactKind = {
  field: 'emailAddress',
  scene: '05',
  endpoint: { path: apiConfig.BIND_EMAIL, data: sentence },
  parameter: 'email',
  isValid: isEmailAddress,
  label: 'webapp.account.certification.email',
  placeholder: 'webapp.account.certification.emailInput',
  error: 'webapp.account.certification.emailError',
  input: { icon: <Mail className="icon" />, inputMode: 'email', autoComplete: 'email' },
  codeInputMode: 'text',
}

/** Binds a mobile number, which goes out with its dialling code. */
export function MobileCertification({ account }: { account: string }) {
  const text = useText()
  const isEnglish = useStore(IntlStore, state => state.currentLocale === 'en')
  const { countries, loading, ...list } = useCountries()
  const [chosen, choose] = useState<string>()
  if (loading) return <Loading />
  const country = countries?.find(({ id }) => id === chosen) ?? countries?.[0]
  if (!countries || !country) return <ReadAgain {...list} />
  return (
    <ContactBinding
      account={account}
      contact={mobile}
      prefix={`+${country.mobileCode}`}
      after={
        <span className={styles['dialCode']}>
          <Select
            label={text('webapp.account.certification.dialCode')}
            options={countries.map(({ id, mobileCode, enName, cnName }) => ({
              value: id,
              label: `+${mobileCode}(${isEnglish ? enName : cnName})`,
            }))}
            value={country.id}
            onChoose={choose}
          />
        </span>
      }
    />
  )
}

export function EmailCertification({ account }: { account: string }) {
  return <ContactBinding account={account} contact={email} />
}

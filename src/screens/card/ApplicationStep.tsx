import { Input } from '@domain/services/form/Input'
import { SexField } from '@domain/services/form/SexField'
import type { CountryEntry } from '@domain/services/useCountries'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { SelectField } from '@ui/fields/SelectField'
import { Submit } from '@ui/fields/Submit'
import { Meter } from '@ui/Meter'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useFormErrors } from '@ui/useFormErrors'
import styles from './ApplicationStep.module.css'
import { type ApplicationField, applicationErrors, fieldRules, firstBirthDate, today } from './applicationErrors'
import { type ApplicationForm, countryOf } from './applicationForm'
import { type Label, useText } from './text'

interface ApplicationStepProps {
  countries: readonly CountryEntry[]
  form: ApplicationForm
  /** The application is being sent. */
  busy: boolean
  onChange(change: Partial<ApplicationForm>): void
  /** Called only if the form has no errors. */
  onNext(): void
}

/** Who applies for a card, and how to reach them. */
export function ApplicationStep({ countries, form, busy, onChange, onNext }: ApplicationStepProps) {
  const text = useText()
  const country = countryOf(form, countries)
  const { shown, leave, passes } = useFormErrors({
    ...applicationErrors(form),
    country: country ? undefined : 'webapp.publicTips.tip05',
  })
  const submit = (element: HTMLFormElement) => {
    if (passes()) return onNext()
    focusMissing(element)
    NotificationActions.warning(text('webapp.account.creditVerify.tip6'))
  }
  const fieldOf = (name: ApplicationField, label: Label) => ({
    label: text(label),
    placeholder: text(label),
    value: form[name],
    onValue: (value: string) => onChange({ [name]: value }),
    error: shown[name] && text(shown[name]),
  })
  const inputOf = (name: ApplicationField, label: Label) => ({
    ...fieldOf(name, label),
    kind: fieldRules[name].kind,
    onLeave: () => leave(name),
  })
  return (
    <Form busy={busy} onSubmit={submit}>
      <Meter label="1 / 2" steps={2} reached={1} />
      <SelectField
        label={text('webapp.account.certification.contry')}
        options={countries.map(({ id, enName, cnName }) => ({ value: id, label: `${enName}(${cnName})` }))}
        value={country?.id}
        onChoose={id => {
          const chosen = countries.find(entry => entry.id === id)
          if (chosen) onChange({ countryCode: id, mobileCode: chosen.mobileCode })
        }}
        error={shown.country && text(shown.country)}
      />
      <fieldset className={styles['pair']}>
        <legend>{text('webapp.account.creditVerify.location')}</legend>
        <Input hideLabel {...inputOf('province', 'webapp.account.creditVerify.province')} />
        <Input hideLabel {...inputOf('city', 'webapp.account.creditVerify.city')} />
      </fieldset>
      <SelectField
        label={text('webapp.account.certification.idType')}
        options={[{ value: '02', label: text('zorbVerify.idType2') }]}
        value="02"
        onChoose={() => {}}
      />
      <fieldset className={styles['pair']}>
        <legend>{text('webapp.account.creditVerify.nameEn')}</legend>
        <Input hideLabel {...inputOf('firstName', 'webapp.account.creditVerify.firstName')} autoComplete="given-name" />
        <Input hideLabel {...inputOf('lastName', 'webapp.account.creditVerify.lastName')} autoComplete="family-name" />
      </fieldset>
      <Field
        {...fieldOf('birthDate', 'webapp.account.creditVerify.birthDate')}
        type="date"
        min={firstBirthDate}
        max={today()}
        onBlur={() => leave('birthDate')}
      />
      <Input {...inputOf('certificateNumber', 'webapp.account.certification.idNumber')} />
      <SexField value={form.sex} onChoose={sex => onChange({ sex })} />
      <Input
        {...inputOf('phoneNumber', 'webapp.account.creditVerify.phone')}
        icon={<span>+{form.mobileCode}</span>}
        inputMode="numeric"
        autoComplete="tel-national"
      />
      <Input
        {...inputOf('mailAddress', 'webapp.account.creditVerify.emailAddress')}
        inputMode="email"
        autoComplete="email"
      />
      <Input {...inputOf('addressEn', 'webapp.account.creditVerify.englishAddress')} />
      <Input {...inputOf('address', 'webapp.account.creditVerify.sjAddress')} />
      <Input
        {...inputOf('zipCode', 'webapp.account.creditVerify.zipCode')}
        inputMode="numeric"
        autoComplete="postal-code"
      />
      <Submit>{text('webapp.account.certification.nextStep')}</Submit>
    </Form>
  )
}

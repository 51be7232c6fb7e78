import { Input } from '@domain/services/form/Input'
import { SexField } from '@domain/services/form/SexField'
import type { CountryEntry } from '@domain/services/useCountries'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { SelectField } from '@ui/fields/SelectField'
import { Submit } from '@ui/fields/Submit'
import { Meter } from '@ui/Meter'
import { useFormErrors } from '@ui/useFormErrors'
import styles from './RealNameStep.module.css'
import { type RealNameField, realNameErrors } from './realNameErrors'
import { idTypesOf, type RealNameForm } from './realNameForm'
import { useText } from './text'

interface RealNameStepProps {
  countries: readonly CountryEntry[]
  /** As typed. */
  typed: RealNameForm
  /** As it will be sent. */
  form: RealNameForm
  /** The application is being sent. */
  busy: boolean
  onChange(change: Partial<RealNameForm>): void
  /** Called only if the form has no errors. */
  onNext(): void
}

/** Who the user is. */
export function RealNameStep({ countries, typed, form, busy, onChange, onNext }: RealNameStepProps) {
  const text = useText()
  const { shown, leave, passes } = useFormErrors(realNameErrors(form))
  const fieldOf = (name: RealNameField) => {
    const label = text(`webapp.account.certification.${name}`)
    const error = shown[name]
    return {
      label,
      placeholder: label,
      value: typed[name],
      onValue: (value: string) => onChange({ [name]: value }),
      error: error && text(error),
    }
  }
  return (
    <Form className={styles['form']} busy={busy} onSubmit={element => (passes() ? onNext() : focusMissing(element))}>
      <Meter label="1 / 2" steps={2} reached={1} />
      <SelectField
        label={text('webapp.account.certification.contry')}
        options={countries.map(({ id, enName, cnName }) => ({ value: id, label: `${enName}(${cnName})` }))}
        value={form.country}
        onChoose={country => onChange({ country })}
      />
      <SelectField
        label={text('webapp.account.certification.idType')}
        options={idTypesOf(form.country).map(value => ({ value, label: text(`zorbVerify.idType${value}`) }))}
        value={form.idType}
        onChoose={idType => onChange({ idType })}
      />
      <Field {...fieldOf('realName')} onBlur={() => leave('realName')} />
      <Field {...fieldOf('idNumber')} onBlur={() => leave('idNumber')} />
      <SexField value={form.accountSex} onChoose={accountSex => onChange({ accountSex })} />
      <Input {...fieldOf('career')} kind="specialSymbol" onLeave={() => leave('career')} />
      <Input {...fieldOf('address')} kind="specialSymbol" onLeave={() => leave('address')} />
      <Submit>{text('webapp.account.certification.nextStep')}</Submit>
    </Form>
  )
}

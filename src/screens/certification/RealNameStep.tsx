import { Input } from '@domain/services/form/Input'
import { SexField } from '@domain/services/form/SexField'
import type { FormStepProps } from '@domain/services/photo/Application'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { SelectField } from '@ui/fields/SelectField'
import { Submit } from '@ui/fields/Submit'
import { Meter } from '@ui/Meter'
import { useFormErrors } from '@ui/useFormErrors'
import styles from './RealNameStep.module.css'
import { type RealNameField, realNameErrors } from './realNameErrors'
import { idTypesOf, type RealNameForm, shownForm } from './realNameForm'
import { useText } from './text'

/** The first step of the proof of identity: name, document and address. */
export function RealNameStep({ countries, form: typed, busy, onChange, onNext }: FormStepProps<RealNameForm>) {
  const text = useText()
  const form = shownForm(typed, countries)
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

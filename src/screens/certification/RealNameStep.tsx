import { Input } from '@domain/services/form/Input'
import type { CountryEntry } from '@domain/services/useCountries'
import { Checkbox } from '@ui/fields/Checkbox'
import { Field } from '@ui/fields/Field'
import { FieldFrame } from '@ui/fields/FieldFrame'
import { Form } from '@ui/fields/Form'
import { focusMissing } from '@ui/fields/focusMissing'
import { Select } from '@ui/fields/Select'
import { Submit } from '@ui/fields/Submit'
import { Meter } from '@ui/Meter'
import { useFormErrors } from '@ui/useFormErrors'
import { useId } from 'react'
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
  onChange(change: Partial<RealNameForm>): void
  /** Called only if the form has no errors. */
  onNext(): void
}

/** Who the user is. */
export function RealNameStep({ countries, typed, form, onChange, onNext }: RealNameStepProps) {
  const text = useText()
  const sex = useId()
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
    <Form className={styles['form']} onSubmit={element => (passes() ? onNext() : focusMissing(element))}>
      <Meter label="1 / 2" steps={2} reached={1} />
      <Choice
        label={text('webapp.account.certification.contry')}
        options={countries.map(({ id, enName, cnName }) => ({ value: id, label: `${enName}(${cnName})` }))}
        value={form.country}
        onChoose={country => onChange({ country })}
      />
      <Choice
        label={text('webapp.account.certification.idType')}
        options={idTypesOf(form.country).map(value => ({ value, label: text(`zorbVerify.idType${value}`) }))}
        value={form.idType}
        onChoose={idType => onChange({ idType })}
      />
      <Field {...fieldOf('realName')} onBlur={() => leave('realName')} />
      <Field {...fieldOf('idNumber')} onBlur={() => leave('idNumber')} />
      <fieldset className={styles['sex']}>
        <legend>{text('webapp.account.certification.realSex')}</legend>
        {(['M', 'F'] as const).map(value => (
          <Checkbox
            key={value}
            type="radio"
            name={sex}
            checked={form.accountSex === value}
            onChange={() => onChange({ accountSex: value })}
          >
            {text(value === 'M' ? 'webapp.account.certification.men' : 'webapp.account.certification.women')}
          </Checkbox>
        ))}
      </fieldset>
      <Input {...fieldOf('career')} kind="specialSymbol" onLeave={() => leave('career')} />
      <Input {...fieldOf('address')} kind="specialSymbol" onLeave={() => leave('address')} />
      <Submit>{text('webapp.account.certification.nextStep')}</Submit>
    </Form>
  )
}

interface ChoiceProps<T extends string> {
  label: string
  options: readonly { value: T; label: string }[]
  value: T
  onChoose(value: T): void
}

function Choice<T extends string>(props: ChoiceProps<T>) {
  const id = useId()
  return (
    <FieldFrame id={id} label={props.label}>
      <Select wide id={id} {...props} />
    </FieldFrame>
  )
}

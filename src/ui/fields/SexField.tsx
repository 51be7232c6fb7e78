import { useId } from 'react'
import { Checkbox } from './Checkbox'
import styles from './SexField.module.css'
import { useText } from './text'

interface SexFieldProps {
  value: 'M' | 'F'
  onChoose(value: 'M' | 'F'): void
}

export function SexField({ value, onChoose }: SexFieldProps) {
  const text = useText()
  const name = useId()
  return (
    <fieldset className={styles['sex']}>
      <legend>{text('webapp.account.certification.realSex')}</legend>
      {(['M', 'F'] as const).map(sex => (
        <Checkbox key={sex} type="radio" name={name} checked={sex === value} onChange={() => onChoose(sex)}>
          {text(sex === 'M' ? 'webapp.account.certification.men' : 'webapp.account.certification.women')}
        </Checkbox>
      ))}
    </fieldset>
  )
}

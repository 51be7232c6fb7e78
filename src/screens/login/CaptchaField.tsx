import { apiConfig } from '@core/config'
import { useText } from '@core/i18n/useText'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Field } from '@ui/fields/Field'
import { RefreshCw } from 'lucide-react'
import * as v from 'valibot'
import styles from './CaptchaField.module.css'

/** A PNG in base64. */
const captcha: Endpoint<string> = { path: apiConfig.VALID_CODE_IMG, data: v.string() }

interface CaptchaFieldProps {
  value: string
  onValue(code: string): void
}

/** A field for the characters of a captcha picture. A tap on the picture loads another one. */
export function CaptchaField({ value, onValue }: CaptchaFieldProps) {
  const text = useText()
  const picture = useServiceRead(captcha, { type: 1 }, { reader: 'registration', once: true })
  return (
    <Field
      withoutSpace
      label={text('webapp.login.validCode')}
      placeholder={text('webapp.login.validCode')}
      autoCapitalize="none"
      spellCheck={false}
      value={value}
      onValue={onValue}
      after={
        <button
          type="button"
          className={styles['picture']}
          aria-label={text('webapp.login.newPicture')}
          onClick={picture.reload}
        >
          {picture.data ? <img src={`data:image/png;base64,${picture.data}`} alt="" /> : <RefreshCw className="icon" />}
        </button>
      }
    />
  )
}

import { useText } from '@core/i18n/useText'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { Checkbox } from '@ui/fields/Checkbox'
import { Submit } from '@ui/fields/Submit'
import { TextLoading } from '@ui/TextLoading'
import { useId } from 'react'
import { CodeField } from './CodeField'
import { NoContact } from './NoContact'
import type { useVerificationCode } from './useVerificationCode'
import styles from './VerificationForm.module.css'

interface VerificationFormProps {
  verification: ReturnType<typeof useVerificationCode>
  /** Follows the label of the code field. */
  labelEnd?: string
  /** The page where a user without a contact can add one. A login has none. */
  contactsPage?: string
}

/** Content of a form that verifies a code: the contact that gets it, the code, and the submit button. */
export function VerificationForm({ verification, labelEnd = '', contactsPage }: VerificationFormProps) {
  const text = useText()
  const group = useId()
  const { info, contacts, contact, choose, code, setCode, round, ask, verifying } = verification
  if (info.loading) {
    return (
      <div className={styles['coming']}>
        <TextLoading />
      </div>
    )
  }
  if (!contacts) return <ReadAgain {...info} />
  if (!contact) return <NoContact page={contactsPage} />

  const isMobile = contact.receiverType === 'mobile'
  return (
    <>
      <fieldset ref={focusChoice} className={styles['channels']} aria-label={text('webapp.certification.title')}>
        {contacts.map(({ receiverType, masked }) => (
          <Checkbox
            key={receiverType}
            type="radio"
            name={group}
            checked={receiverType === contact.receiverType}
            onChange={() => choose(receiverType)}
          >
            {receiverType === contact.receiverType
              ? text('webapp.certification.tips', { second: masked })
              : text(receiverType === 'mobile' ? 'webapp.certification.phoneCer' : 'webapp.certification.emailCer')}
          </Checkbox>
        ))}
      </fieldset>
      <CodeField
        key={round}
        // The field that it replaces had the focus.
        autoFocus={round > 0}
        label={text(isMobile ? 'webapp.certification.phoneCode' : 'webapp.certification.emailCode') + labelEnd}
        value={code}
        onValue={setCode}
        ask={ask}
        inputMode={isMobile ? 'numeric' : 'text'}
        error={verifying.error}
      />
      <Submit>{text('webapp.certification.toValid')}</Submit>
    </>
  )
}

/**
 * Moves the focus to the chosen contact: screen readers then speak that a code is needed, and where it goes. `autoFocus` would scroll
 * to it as well, past what the code is for.
 */
function focusChoice(contacts: HTMLElement | null): void {
  contacts?.querySelector<HTMLElement>(':checked')?.focus({ preventScroll: true })
}

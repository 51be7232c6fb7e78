import { Button } from '@ui/Button'
import { Form } from '@ui/fields/Form'
import { Submit } from '@ui/fields/Submit'
import { Meter } from '@ui/Meter'
import { openMessage } from '@ui/messages/openMessage'
import type { ReactNode } from 'react'
import { useText } from '../text'
import { ImagePicker } from './ImagePicker'
import styles from './PhotoStep.module.css'

export interface Photo {
  /** A sketch of the photo. */
  readonly sample: ReactNode
  readonly heading: string
  readonly text: string
  readonly address: string
  onAddress(address: string): void
}

interface PhotoStepProps {
  hint: ReactNode
  photos: readonly Photo[]
  busy: boolean
  /** Called only if no photo is missing. */
  onSubmit(): void
  onBack(): void
}

/** The second step of an application. Keep it mounted behind the first one, or the thumbnails are lost. */
export function PhotoStep({ hint, photos, busy, onSubmit, onBack }: PhotoStepProps) {
  const text = useText()
  const submit = () => {
    if (photos.every(({ address }) => address)) onSubmit()
    else openMessage(text('webapp.account.certification.verifiedWarn'))
  }
  return (
    <Form busy={busy} onSubmit={submit}>
      <Meter label="2 / 2" steps={2} reached={2} />
      <p className={styles['hint']}>{hint}</p>
      {photos.map(photo => (
        <section key={photo.heading} className={styles['photo']}>
          {photo.sample}
          <div>
            <h2>{photo.heading}</h2>
            <p>{photo.text}</p>
          </div>
          <ImagePicker label={photo.heading} address={photo.address} onAddress={photo.onAddress} />
        </section>
      ))}
      <div className="actions">
        <Button disabled={busy} onClick={onBack}>
          {text('webapp.account.certification.previous')}
        </Button>
        <Submit>{text('webapp.account.certification.toBind')}</Submit>
      </div>
    </Form>
  )
}

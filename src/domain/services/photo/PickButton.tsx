import { pickFile } from '@core/files'
import { LoadingMark } from '@ui/LoadingMark'
import { Plus } from 'lucide-react'
import { useText } from '../text'
import styles from './ImagePicker.module.css'

interface PickButtonProps {
  /** What the picture shows. */
  label: string
  accept: string
  /** Whether a picture is being uploaded. */
  busy: boolean
  onPicked(picture: File): void
}

/** A button that opens the phone's file picker. */
export function PickButton({ label, accept, busy, onPicked }: PickButtonProps) {
  const text = useText()
  const pick = text('webapp.account.certification.pickImage')
  return (
    <button
      type="button"
      className={styles['picker']}
      aria-busy={busy}
      aria-label={`${pick}: ${label}`}
      onClick={() => !busy && pickFile(onPicked, accept)}
    >
      {busy ? <LoadingMark /> : <Plus className="icon" />}
      {pick}
    </button>
  )
}

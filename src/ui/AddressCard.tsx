import type { ReactNode } from 'react'
import styles from './AddressCard.module.css'
import { CopyButton } from './CopyButton'
import { LongField } from './fields/LongField'
import { QrCode } from './QrCode'

interface AddressCardProps {
  /** For screen readers. */
  label: string
  /** Empty while there is none. */
  address: string
  /** What the QR code holds until then. Without it, there is no code. */
  placeholderCode?: string
  /** Stands in place of text and button until then. */
  missing?: ReactNode
}

/** An address to pay into. QR code, text and clipboard hold the same. */
export function AddressCard({ label, address, placeholderCode = '', missing }: AddressCardProps): ReactNode {
  const code = address || placeholderCode
  return (
    <div className={styles['card']}>
      {code && <QrCode text={code} />}
      {!address && missing ? (
        missing
      ) : (
        <LongField hideLabel label={label} value={address} after={<CopyButton value={address} />} />
      )}
    </div>
  )
}

import type { ReactNode } from 'react'
import styles from './AddressCard.module.css'
import { CopyButton } from './CopyButton'
import { LongField } from './fields/LongField'
import { QrCode } from './QrCode'

interface AddressCardProps {
  /** For screen readers. */
  label: string
  /** Empty if there is no address yet. */
  address: string
  /** Content of the QR code without an address. By default there is no code then. */
  placeholderCode?: string
  /** Shows in place of text and button without an address. */
  missing?: ReactNode
}

/** An address to pay to, as QR code, as text and for the clipboard. */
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

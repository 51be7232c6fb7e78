import { copyText } from '@core/clipboard'
import { account } from '@core/i18n/texts/account'
import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'
import { Copy } from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './AddressCard.module.css'
import { LongField } from './fields/LongField'
import { NotificationActions } from './messages/NotificationActions'
import { QrCode } from './QrCode'

const { useText } = textsOf(account, gateway)

interface AddressCardProps {
  /** For screen readers. */
  label: string
  /** Empty while there is none. */
  address: string
  /** What the QR code holds until then. Without it, there is no code. */
  codeMeanwhile?: string
  /** Stands in place of text and button until then. */
  missing?: ReactNode
}

/** An address to pay into. QR code, text and clipboard hold the same. */
export function AddressCard({ label, address, codeMeanwhile = '', missing }: AddressCardProps): ReactNode {
  const text = useText()
  const code = address || codeMeanwhile
  const copy = async () => {
    if (await copyText(address)) NotificationActions.success(text('webapp.account.invite.copy3'))
    else NotificationActions.warning(text('gateway.copy_failed'))
  }
  return (
    <div className={styles['card']}>
      {code && <QrCode text={code} />}
      {!address && missing ? (
        missing
      ) : (
        <LongField
          hideLabel
          label={label}
          value={address}
          after={
            <button type="button" className="text-button" disabled={!address} onClick={copy}>
              <Copy className="icon" />
              {text('webapp.wallet.copy')}
            </button>
          }
        />
      )}
    </div>
  )
}

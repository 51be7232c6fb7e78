import { copyText } from '@core/clipboard'
import { useRequiredAccount } from '@domain/user/useRequiredAccount'
import { Button } from '@ui/Button'
import { openMessage } from '@ui/messages/openMessage'
import { QrCode } from '@ui/QrCode'
import { Screen } from '@ui/Screen'
import styles from './CollectionAddress.module.css'
import { useText } from './text'

const MESSAGE_MS = 2000

/** The account's name, which payments on the chain go to. */
export default function CollectionAddress() {
  const text = useText()
  const account = useRequiredAccount('/collectionAddress')
  if (!account) return null
  const copy = async (success?: string) => {
    if (!(await copyText(account))) openMessage(text('gateway.copy_failed'), MESSAGE_MS)
    else if (success) openMessage(success, MESSAGE_MS)
  }
  return (
    <Screen className={styles['receiving']}>
      <h2>{text('gateway.private_wallet')}</h2>
      <button type="button" className="text-button" onClick={() => copy()}>
        {account}
      </button>
      <hr />
      <QrCode text={account} />
      <Button look="primary" wide onClick={() => copy(text('gateway.receiving_copied'))}>
        {text('gateway.copy_receiving')}
      </Button>
    </Screen>
  )
}

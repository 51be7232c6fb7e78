import { Button } from '@ui/Button'
import { copyWithMessage } from '@ui/copyWithMessage'
import { QrCode } from '@ui/QrCode'
import { Screen } from '@ui/Screen'
import { Link } from 'react-router'
import styles from './CollectionAddress.module.css'
import { useText } from './text'

/** Receiving money: the account's name as text and QR code. */
export default function CollectionAddress({ account }: { account: string }) {
  const text = useText()
  return (
    <Screen className={styles['receiving']}>
      <h2>{text('gateway.private_wallet')}</h2>
      <button type="button" className="text-button" onClick={() => copyWithMessage(account)}>
        {account}
      </button>
      <hr />
      <QrCode text={account} />
      <Button look="primary" wide onClick={() => copyWithMessage(account, text('gateway.receiving_copied'))}>
        {text('gateway.copy_receiving')}
      </Button>
      <p>{text('gateway.receiving_use')}</p>
      <p>{text('gateway.only_in_balance')}</p>
      <Link className="text-button" to="/account/recDraw">
        {text('gateway.receiving_outside')}
      </Link>
    </Screen>
  )
}

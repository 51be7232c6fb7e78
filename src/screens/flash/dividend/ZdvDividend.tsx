import { ServiceAmount } from '@domain/live/ServiceAmount'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useIsSending } from '@domain/transactions/useIsSending'
import { Button } from '@ui/Button'
import { ButtonLink } from '@ui/ButtonLink'
import { GrowthPicture } from '@ui/GrowthPicture'
import { openMessage } from '@ui/messages/openMessage'
import { Stage } from '@ui/Stage'
import { ListOrdered, ReceiptText } from 'lucide-react'
import { useState } from 'react'
import { Link } from 'react-router'
import { useText } from '../text'
import { useFlashBalances } from '../useFlashBalances'
import { ZdvDeposit } from './ZdvDeposit'
import styles from './ZdvDividend.module.css'
import { ZdvWithdraw } from './ZdvWithdraw'

/** The dividend wallet, and the ways to its products. */
export default function ZdvDividend({ account }: { account: string }) {
  const text = useText()
  const { data, loading, outcome, reload } = useFlashBalances(account)
  const wallet = data?.[0]
  const isSending = useIsSending()
  const [dialog, setDialog] = useState<'deposit' | 'withdrawal'>()
  const open = (name: typeof dialog) => {
    if (data && !wallet) openMessage(text('webapp.home.newComer.nothing2'))
    else setDialog(name)
  }
  const close = () => {
    setDialog(undefined)
    reload()
  }
  return (
    <Stage
      tiles={
        <>
          <Link to="/account/zdvFinalRecord">
            <ReceiptText className="icon" />
            {text('webapp.zdvDividend.financialRecord')}
          </Link>
          <Link to="/account/zdvOrder">
            <ListOrdered className="icon" />
            {text('webapp.zdvDividend.myOrder')}
          </Link>
        </>
      }
    >
      <GrowthPicture />
      <div>
        <p className={styles['label']}>{text('webapp.zdvDividend.zdvWallet')}</p>
        {wallet || loading ? (
          <ServiceAmount size="hero" amount={wallet?.balance} asset={wallet?.assetSymbol ?? 'ZORB.ZDV'} />
        ) : (
          !data && <ReadAgain outcome={outcome} reload={reload} />
        )}
      </div>
      <div className={styles['ways']}>
        <div className="actions even">
          <Button busy={isSending} onClick={() => open('deposit')}>
            {text('webapp.zdvDividend.deposit')}
          </Button>
          <Button onClick={() => open('withdrawal')}>{text('webapp.zdvDividend.withdraw')}</Button>
        </div>
        <ButtonLink wide look="primary" to="/account/buyDividend">
          {text('webapp.zdvDividend.buyDividend')}
        </ButtonLink>
      </div>
      <ZdvDeposit open={dialog === 'deposit'} wallet={wallet} onClose={close} />
      <ZdvWithdraw open={dialog === 'withdrawal'} wallet={wallet} account={account} onClose={close} />
    </Stage>
  )
}

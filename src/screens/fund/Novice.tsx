import { ServiceAmount } from '@domain/live/ServiceAmount'
import { useFundAccounts } from '@domain/products/useFundAccounts'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useIsSending } from '@domain/transactions/useIsSending'
import { Button } from '@ui/Button'
import { GrowthPicture } from '@ui/GrowthPicture'
import { openMessage } from '@ui/messages/openMessage'
import { Stage } from '@ui/Stage'
import { ListOrdered, ReceiptText, Sprout } from 'lucide-react'
import { useState } from 'react'
import { Link } from 'react-router'
import { FundDeposit } from './FundDeposit'
import { FundWithdraw } from './FundWithdraw'
import { fundHoldings } from './fundHoldings'
import styles from './Novice.module.css'
import { useText } from './text'

/** The fund account: what the user has in it, and the ways to its products. */
export default function Novice({ account: btsAccount }: { account: string }) {
  const text = useText()
  const { data, loading, outcome, reload } = useFundAccounts(btsAccount, 5000)
  const account = data?.[0]
  const isSending = useIsSending()
  const [dialog, setDialog] = useState<'deposit' | 'withdrawal'>()
  const open = (name: typeof dialog) => {
    if (data && !account) openMessage(text('webapp.home.newComer.nothing2'))
    else setDialog(name)
  }
  const close = () => {
    setDialog(undefined)
    reload()
  }
  const [free, ...locked] = account ? fundHoldings(account) : []
  return (
    <Stage
      tiles={
        <>
          <Link to="/home/novice/finalRecords">
            <ReceiptText className="icon" />
            {text('webapp.home.newComer.btn3')}
          </Link>
          <Link to="/home/novice/buyMining">
            <Sprout className="icon" />
            {text('webapp.home.newComer.btn4')}
          </Link>
          <Link to="/home/novice/miningOrder">
            <ListOrdered className="icon" />
            {text('webapp.home.newComer.btn5')}
          </Link>
        </>
      }
    >
      <GrowthPicture />
      <div>
        <p className={styles['label']}>{text('webapp.home.newComer.noviceWallet')}</p>
        {data || loading ? (
          <ServiceAmount size="hero" amount={data && (free ? free.balance : 0)} asset={free?.symbol ?? 'ZORB.ZTK'} />
        ) : (
          <ReadAgain outcome={outcome} reload={reload} />
        )}
        <div className={styles['locked']}>
          {locked.map(
            ({ symbol, balance }) =>
              balance !== 0 && (
                <p key={symbol}>
                  <ServiceAmount amount={balance} asset={symbol} />
                </p>
              ),
          )}
        </div>
      </div>
      <div className="actions even">
        <Button look="primary" disabled={!data && !loading} busy={isSending} onClick={() => open('deposit')}>
          {text('webapp.home.newComer.btn1')}
        </Button>
        <Button disabled={!data && !loading} onClick={() => open('withdrawal')}>
          {text('webapp.home.newComer.btn2')}
        </Button>
      </div>
      {account && (
        <>
          <FundDeposit open={dialog === 'deposit'} account={account} onClose={close} />
          <FundWithdraw open={dialog === 'withdrawal'} account={account} onClose={close} />
        </>
      )}
    </Stage>
  )
}

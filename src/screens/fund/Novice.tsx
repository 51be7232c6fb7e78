import { productAssets } from '@core/config'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { useFundAccounts } from '@domain/products/useFundAccounts'
import { WalletPage } from '@domain/products/WalletPage'
import { ListOrdered, ReceiptText, Sprout } from 'lucide-react'
import { FundDeposit } from './FundDeposit'
import { FundWithdraw } from './FundWithdraw'
import { fundHoldings, isHeld } from './fundHoldings'
import styles from './Novice.module.css'
import { useText } from './text'

const REFRESH_MS = 5_000

/** The fund account: what the user has in it, and links to its products. */
export default function Novice({ account: btsAccount }: { account: string }) {
  const text = useText()
  const read = useFundAccounts(btsAccount, REFRESH_MS)
  const [account] = read.data ?? []
  const [free, ...locked] = account ? fundHoldings(account) : []
  return (
    <WalletPage
      read={read}
      label={text('webapp.home.newComer.noviceWallet')}
      balance={{ amount: read.data && (free ? free.balance : 0), asset: free?.symbol ?? productAssets.ZTK.symbol }}
      details={
        <div className={styles['locked']}>
          {locked.filter(isHeld).map(({ symbol, balance }) => (
            <p key={symbol}>
              <ServiceAmount amount={balance} asset={symbol} />
            </p>
          ))}
        </div>
      }
      deposit={{ label: text('webapp.home.newComer.btn1'), dialog: props => <FundDeposit {...props} /> }}
      withdrawal={{ label: text('webapp.home.newComer.btn2'), dialog: props => <FundWithdraw {...props} /> }}
      tiles={[
        { to: '/home/novice/finalRecords', label: text('webapp.home.newComer.btn3'), Icon: ReceiptText },
        { to: '/home/novice/buyMining', label: text('webapp.home.newComer.btn4'), Icon: Sprout },
        { to: '/home/novice/miningOrder', label: text('webapp.home.newComer.btn5'), Icon: ListOrdered },
      ]}
    />
  )
}

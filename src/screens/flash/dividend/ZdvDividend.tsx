import { productAssets } from '@core/config'
import { WalletPage } from '@domain/products/WalletPage'
import { ListOrdered, ReceiptText } from 'lucide-react'
import { useText } from '../text'
import { useFlashBalances } from '../useFlashBalances'
import { ZdvDeposit } from './ZdvDeposit'
import { ZdvWithdraw } from './ZdvWithdraw'

/** The dividend wallet, and links to its products. */
export default function ZdvDividend({ account }: { account: string }) {
  const text = useText()
  const read = useFlashBalances(account)
  const [wallet] = read.data ?? []
  return (
    <WalletPage
      read={read}
      label={text('webapp.zdvDividend.zdvWallet')}
      balance={
        wallet || read.loading
          ? { amount: wallet?.balance, asset: wallet?.assetSymbol ?? productAssets.ZDV.symbol }
          : undefined
      }
      deposit={{ label: text('webapp.zdvDividend.deposit'), dialog: props => <ZdvDeposit {...props} /> }}
      withdrawal={{
        label: text('webapp.zdvDividend.withdraw'),
        dialog: props => <ZdvWithdraw {...props} account={account} />,
      }}
      main={{ label: text('webapp.zdvDividend.buyDividend'), to: '/account/buyDividend' }}
      tiles={[
        { to: '/account/zdvFinalRecord', label: text('webapp.zdvDividend.financialRecord'), Icon: ReceiptText },
        { to: '/account/zdvOrder', label: text('webapp.zdvDividend.myOrder'), Icon: ListOrdered },
      ]}
    />
  )
}

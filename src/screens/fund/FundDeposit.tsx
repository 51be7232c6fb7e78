import { productAssets } from '@core/config'
import { DepositDialog } from '@domain/products/DepositDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import type { FundAccount } from '@domain/products/useFundAccounts'
import type { WalletDialogProps } from '@domain/products/WalletPage'
import { fundHoldings } from './fundHoldings'
import { useText } from './text'

const { ZTK, ZTK1, ZTK2 } = productAssets

export function FundDeposit({ wallet, ...dialog }: WalletDialogProps<FundAccount>) {
  const text = useText()
  const [free, first, second] = fundHoldings(wallet)
  return (
    <DepositDialog
      {...dialog}
      title={text('webapp.home.newComer.btn1')}
      send={text('zorbFunds.topUpRightNow')}
      product={text('webapp.account.income.fundsAccount')}
      memo={PaymentMemoCode.fund}
      main={{ asset: ZTK.id, ...free }}
      locked={[
        { id: ZTK1.id, asset: ZTK1.id, ...first },
        { id: ZTK2.id, asset: ZTK2.id, ...second },
      ]}
    />
  )
}

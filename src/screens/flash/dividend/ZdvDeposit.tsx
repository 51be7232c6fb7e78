import { productAssets } from '@core/config'
import { DepositDialog } from '@domain/products/DepositDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { plainDecimal } from '@domain/products/productRules'
import type { WalletDialogProps } from '@domain/products/WalletPage'
import { useText } from '../text'
import type { FlashBalance } from '../useFlashBalances'

const { ZDV, ZTK1, ZTK2 } = productAssets

export function ZdvDeposit({ wallet, ...dialog }: WalletDialogProps<FlashBalance>) {
  const text = useText()
  const { balance, lockAccountSymbol: first, lock2AccountSymbol: second, lockAccountBalance } = wallet
  return (
    <DepositDialog
      {...dialog}
      title={text('webapp.zdvDividend.deposit')}
      product={text('webapp.zdvDividend.from')}
      memo={PaymentMemoCode.dividend}
      spelling={plainDecimal()}
      main={{ asset: ZDV.symbol, symbol: ZDV.symbol, label: text('zorbFunds.coinAcount'), balance }}
      locked={[
        ...(first ? [{ id: ZTK1.id, asset: first, symbol: first, balance: lockAccountBalance ?? undefined }] : []),
        ...(second ? [{ id: ZTK2.id, asset: second, symbol: second }] : []),
      ]}
    />
  )
}

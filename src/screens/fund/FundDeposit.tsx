import { DepositDialog } from '@domain/products/DepositDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import type { FundAccount } from '@domain/products/useFundAccounts'
import { useHeldLockAssets } from '@domain/products/useHeldLockAssets'
import { fundOffers } from './fundHoldings'
import { useText } from './text'

interface Props {
  open: boolean
  wallet: FundAccount
  onClose(): void
}

export function FundDeposit({ wallet, ...dialog }: Props) {
  const text = useText()
  const held = useHeldLockAssets()
  return (
    <DepositDialog
      {...dialog}
      title={text('webapp.home.newComer.btn1')}
      send={text('zorbFunds.topUpRightNow')}
      product={text('webapp.account.income.fundsAccount')}
      memo={PaymentMemoCode.fund}
      offers={chosen => fundOffers(wallet, held, chosen)}
    />
  )
}

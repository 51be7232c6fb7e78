import { DepositDialog } from '@domain/products/DepositDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { plainDecimal } from '@domain/products/productRules'
import { useHeldLockAssets } from '@domain/products/useHeldLockAssets'
import { useText } from '../text'
import type { FlashBalance } from '../useFlashBalances'
import { dividendOffers } from './dividendOffers'

interface Props {
  open: boolean
  wallet: FlashBalance
  onClose(): void
}

export function ZdvDeposit({ wallet, ...dialog }: Props) {
  const text = useText()
  const held = useHeldLockAssets()
  return (
    <DepositDialog
      {...dialog}
      title={text('webapp.zdvDividend.deposit')}
      product={text('webapp.zdvDividend.from')}
      memo={PaymentMemoCode.dividend}
      spelling={plainDecimal()}
      offers={chosen => dividendOffers(wallet, held, chosen)}
    />
  )
}

import { productAssets } from '@core/config'
import { type AmountRule, atLeast } from '@domain/money/amountRules'
import { DepositDialog } from '@domain/products/DepositDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { useFundAccounts } from '@domain/products/useFundAccounts'
import { requireActiveCard } from './requireActiveCard'
import { useText } from './text'

const { ZTK } = productAssets

interface Props {
  account: string
  open: boolean
  onClose(): void
}

/** Top-up of the user's card, in ZTK. */
export function CreditDeposit({ account, ...dialog }: Props) {
  const text = useText()
  // The services list the card's account after the fund's.
  const { assetSymbol = ZTK.symbol } = useFundAccounts(account).data?.[1] ?? {}
  const holdsAny: AmountRule = ({ balance }) =>
    balance?.eq(0) ? text('webapp.account.creditVerify.no_balance') : undefined
  return (
    <DepositDialog
      {...dialog}
      title={text('webapp.account.creditVerify.upCoin')}
      send={text('zorbFunds.topUpRightNow')}
      product={text('webapp.account.creditCard')}
      memo={PaymentMemoCode.card}
      beforeSending={() => requireActiveCard(account)}
      rules={[
        atLeast(100, minimum => text('webapp.home.newComer.fundDeposit2', { minimum: `${minimum} ZTK` })),
        holdsAny,
      ]}
      main={{ asset: ZTK.id, symbol: assetSymbol }}
    />
  )
}

import { defaultFundDepositAsset } from '@core/config'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { type AmountRule, atLeast } from '@domain/money/amountRules'
import { replaceName } from '@domain/money/assetName'
import { MoneyDialog } from '@domain/products/MoneyDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { useDeposit } from '@domain/products/useDeposit'
import { useFundAccounts } from '@domain/products/useFundAccounts'
import { useText } from './text'

const [asset] = defaultFundDepositAsset

interface Props {
  account: string
  open: boolean
  onClose(): void
}

/** Top-up of the user's card, in ZTK. */
export function CreditDeposit({ account, open, onClose }: Props) {
  const text = useText()
  // The services keep the card's account behind that of the fund.
  const { assetSymbol = 'ZORB.ZTK' } = useFundAccounts(account).data?.[1] ?? {}
  const holdsAny: AmountRule = ({ balance }) =>
    balance?.eq(0) ? text('webapp.account.creditVerify.no_balance') : undefined
  const rules = [atLeast(100, least => text('webapp.home.newComer.fundDeposit2', { least: `${least} ZTK` })), holdsAny]
  const product = text('webapp.account.creditCard')
  const appendParams = { type: 'deposit', product } as const
  const entry = useDeposit({ open, onClose, asset, memo: PaymentMemoCode.card, appendParams, rules })
  return (
    <MoneyDialog
      open={open}
      title={text('webapp.account.creditVerify.upCoin')}
      onClose={onClose}
      entry={entry}
      from={{
        balance: <ServiceAmount amount={entry.balance} asset={assetSymbol} />,
        choices: [{ value: asset, label: replaceName(assetSymbol).name }],
      }}
      to={{ choices: [{ value: 'card', label: product }] }}
      send={text('zorbFunds.topUpRightNow')}
    />
  )
}

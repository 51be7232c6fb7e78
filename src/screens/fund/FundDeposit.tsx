import { defaultFundDepositAsset } from '@core/config'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { replaceName } from '@domain/money/assetName'
import { MoneyDialog } from '@domain/products/MoneyDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { useDeposit } from '@domain/products/useDeposit'
import type { FundAccount } from '@domain/products/useFundAccounts'
import { useHeldLockAssets } from '@domain/products/useHeldLockAssets'
import { useState } from 'react'
import { fundHoldings } from './fundHoldings'
import { useText } from './text'

interface Props {
  open: boolean
  account: FundAccount
  onClose(): void
}

const [fundAsset, firstLock, secondLock] = defaultFundDepositAsset

export function FundDeposit({ open, account, onClose }: Props) {
  const text = useText()
  const [asset, choose] = useState<string>(fundAsset)
  const close = () => {
    choose(fundAsset)
    onClose()
  }
  const product = text('webapp.account.income.fundsAccount')
  const appendParams = { type: 'deposit', product } as const
  const entry = useDeposit({ open, onClose: close, asset, memo: PaymentMemoCode.fund, appendParams })
  // The chosen asset stays when nothing is left of it, so that no other is paid in its place.
  const offered = [fundAsset, asset, ...useHeldLockAssets()]
  const [free, first, second] = fundHoldings(account)
  const offers = [
    { value: fundAsset, holding: free, name: free.symbol },
    { value: firstLock, holding: first, name: first.symbol },
    // Without the first locked asset, the second one has its name.
    { value: secondLock, holding: second, name: offered.includes(firstLock) ? second.symbol : first.symbol },
  ].filter(({ value }) => offered.includes(value))
  const chosen = offers.find(({ value }) => value === asset)

  return (
    <MoneyDialog
      open={open}
      title={text('webapp.home.newComer.btn1')}
      onClose={close}
      entry={entry}
      from={{
        balance: <ServiceAmount amount={entry.balance} asset={chosen?.name} />,
        choices: offers.map(({ value, name }) => ({ value, label: replaceName(name).name })),
        chosen: asset,
        onChoose: choose,
      }}
      to={{
        balance: <ServiceAmount amount={chosen?.holding.balance} asset={chosen?.name} />,
        choices: [{ value: 'fund', label: product }],
      }}
      send={text('zorbFunds.topUpRightNow')}
    />
  )
}

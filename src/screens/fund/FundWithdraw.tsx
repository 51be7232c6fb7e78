import { apiConfig } from '@core/config'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { replaceName } from '@domain/money/assetName'
import { MoneyDialog } from '@domain/products/MoneyDialog'
import type { FundAccount } from '@domain/products/useFundAccounts'
import { useWithdrawal } from '@domain/products/useWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'
import { useText } from './text'

interface Props {
  open: boolean
  account: FundAccount
  onClose(): void
}

const endpoint: Endpoint<unknown> = { path: apiConfig.FUND_WITHDRAW, data: v.unknown() }

export function FundWithdraw({ open, account, onClose }: Props) {
  const text = useText()
  const { id, balance, assetSymbol } = account
  const { name } = replaceName(assetSymbol)
  const entry = useWithdrawal({
    open,
    onClose,
    endpoint,
    params: amount => ({ amount, fundAccountId: id }),
    balance: balance ?? undefined,
    asset: assetSymbol,
    success: text('webapp.home.newComer.withdrawSuccess'),
    failure: text('webapp.home.newComer.withdrawfail'),
  })
  return (
    <MoneyDialog
      open={open}
      title={text('webapp.home.newComer.btn2')}
      onClose={onClose}
      entry={entry}
      from={{
        balance: <ServiceAmount amount={balance} asset={assetSymbol} />,
        choices: balance === 0 ? [] : [{ value: assetSymbol, label: name }],
      }}
      to={{ choices: [{ value: 'wallet', label: text('zorbFunds.coinAcount') }] }}
      send={text('webapp.home.newComer.btn2')}
    />
  )
}

import { apiConfig } from '@core/config'
import { replaceName } from '@domain/money/assetName'
import { type FundAccount, fundAccounts } from '@domain/products/useFundAccounts'
import type { WalletDialogProps } from '@domain/products/WalletPage'
import { WithdrawalDialog } from '@domain/products/WithdrawalDialog'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'
import { useText } from './text'

const endpoint: Endpoint<unknown> = { path: apiConfig.FUND_WITHDRAW, data: v.unknown(), shownBy: fundAccounts }

export function FundWithdraw(props: WalletDialogProps<FundAccount>) {
  const text = useText()
  const { id, assetSymbol } = props.wallet
  return (
    <WithdrawalDialog
      {...props}
      title={text('webapp.home.newComer.btn2')}
      from={replaceName(assetSymbol).name}
      endpoint={endpoint}
      params={amount => ({ amount, fundAccountId: id })}
      success={text('webapp.home.newComer.withdrawSuccess')}
      failure={text('webapp.home.newComer.withdrawfail')}
    />
  )
}

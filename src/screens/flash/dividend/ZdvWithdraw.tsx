import { apiConfig } from '@core/config'
import type { AmountRule } from '@domain/money/amountRules'
import { plainDecimal } from '@domain/products/productRules'
import type { WalletDialogProps } from '@domain/products/WalletPage'
import { WithdrawalDialog } from '@domain/products/WithdrawalDialog'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'
import { text, useText } from '../text'
import { balanceList, type FlashBalance } from '../useFlashBalances'

interface Props extends WalletDialogProps<FlashBalance> {
  /** The owner of the wallet. */
  account: string
}

/** Refuses more than five decimals, except in the whole balance. */
const fiveDecimals: AmountRule = ({ text: typed = '', amount, balance }) =>
  /\.\d{6}/.test(typed) && !(balance && amount?.eq(balance)) ? text('webapp.zdvDividend.withdrawTips') : undefined

const endpoint: Endpoint<unknown> = { path: apiConfig.zdvWithdraw, data: v.unknown(), shownBy: balanceList }

export function ZdvWithdraw({ account, ...dialog }: Props) {
  const text = useText()
  return (
    <WithdrawalDialog
      {...dialog}
      title={text('webapp.zdvDividend.withdraw')}
      from={text('webapp.zdvDividend.from')}
      endpoint={endpoint}
      params={amount => ({ investValue: amount, accountName: account })}
      spelling={plainDecimal()}
      rules={[fiveDecimals]}
      success={text('webapp.zdvDividend.withdrawSuccess')}
      failure={text('webapp.zdvDividend.withdrawfail')}
    />
  )
}

import { apiConfig } from '@core/config'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import type { AmountRule } from '@domain/money/amountRules'
import { MoneyDialog } from '@domain/products/MoneyDialog'
import { plainDecimal } from '@domain/products/productRules'
import { useWithdrawal } from '@domain/products/useWithdrawal'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'
import { text, useText } from '../text'
import type { FlashBalance } from '../useFlashBalances'

interface Props {
  open: boolean
  /** Undefined while it is not known. */
  wallet: FlashBalance | undefined
  /** The owner of the wallet. */
  account: string
  onClose(): void
}

/** The whole balance may have more. */
const fiveDecimals: AmountRule = ({ text: typed = '', amount, balance }) =>
  /\.\d{6}/.test(typed) && !(balance && amount?.eq(balance)) ? text('webapp.zdvDividend.withdrawTips') : undefined

const endpoint: Endpoint<unknown> = { path: apiConfig.zdvWithdraw, data: v.unknown() }

export function ZdvWithdraw({ open, wallet, account, onClose }: Props) {
  const text = useText()
  const entry = useWithdrawal({
    open,
    onClose,
    endpoint,
    params: amount => ({ investValue: amount, accountName: account }),
    balance: wallet?.balance ?? undefined,
    asset: 'ZORB.ZDV',
    spelling: plainDecimal(),
    rules: [fiveDecimals],
    success: text('webapp.zdvDividend.withdrawSuccess'),
    failure: text('webapp.zdvDividend.withdrawfail'),
  })
  return (
    <MoneyDialog
      open={open}
      title={text('webapp.zdvDividend.withdraw')}
      onClose={onClose}
      entry={entry}
      from={{
        balance: wallet && <ServiceAmount amount={wallet.balance} asset={wallet.assetSymbol} />,
        choices:
          wallet && wallet.balance !== 0 ? [{ value: wallet.assetSymbol, label: text('webapp.zdvDividend.from') }] : [],
      }}
      to={{ choices: [{ value: 'wallet', label: text('zorbFunds.coinAcount') }] }}
      send={text('webapp.zdvDividend.withdraw')}
    />
  )
}

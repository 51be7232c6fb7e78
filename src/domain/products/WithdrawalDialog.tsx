import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { MoneyDialog } from './MoneyDialog'
import { Outdated } from './Outdated'
import { ServiceAmount } from './ServiceAmount'
import { useText } from './text'
import { useWithdrawal, type WithdrawalOptions } from './useWithdrawal'

interface WithdrawalDialogProps extends Omit<WithdrawalOptions, 'balance' | 'asset'> {
  /** Also the label of the button that sends. */
  title: string
  /** The wallet that pays. */
  wallet: { readonly assetSymbol: string; readonly balance: number | null }
  /** The read that has returned it. */
  read: ServiceRead<unknown>
  /** Name of that wallet. */
  from: string
}

/** Withdrawal from a product wallet to the current account on the chain. */
export function WithdrawalDialog({ title, wallet, read, from, ...options }: WithdrawalDialogProps) {
  const text = useText()
  const { assetSymbol: asset, balance } = wallet
  const form = useWithdrawal({ ...options, asset, balance: balance ?? undefined })
  const { open, onClose } = options
  return (
    <MoneyDialog
      {...{ open, title, onClose, form }}
      from={{
        balance: <ServiceAmount amount={balance} asset={asset} />,
        choices: balance === 0 ? [] : [{ value: 'product', label: from }],
      }}
      to={{ choices: [{ value: 'chain', label: text('zorbFunds.coinAcount') }] }}
      send={title}
    >
      <Outdated inDialog {...read} />
    </MoneyDialog>
  )
}

import { ServiceAmount } from '@domain/live/ServiceAmount'
import { replaceName } from '@domain/money/assetName'
import { useState } from 'react'
import { MoneyDialog } from './MoneyDialog'
import { type DepositOptions, useDeposit } from './useDeposit'

/** An asset that can be paid in. */
export interface DepositOffer {
  /** Id or symbol. */
  readonly asset: string
  /** Names the balances. */
  readonly symbol: string
  /** Name in the list of assets. Default: that of the symbol. */
  readonly label?: string
  /** What the product holds of it. null if it could not be read, undefined to show none. */
  readonly balance?: number | null | undefined
}

interface DepositDialogProps extends Pick<DepositOptions, 'open' | 'onClose' | 'memo' | 'spelling' | 'rules'> {
  title: string
  /** Label of the button that sends. Default: the title. */
  send?: string
  /** Name of the product's account. */
  product: string
  /** Returns what can be paid in. An asset stays on offer while it is `chosen`. */
  offers(chosen: string | undefined): readonly [DepositOffer, ...DepositOffer[]]
}

/** Deposit from the chain into a product. Each opening starts with the first asset on offer. */
export function DepositDialog({ title, send = title, product, offers, ...options }: DepositDialogProps) {
  const [chosen, choose] = useState<string>()
  const offered = offers(chosen)
  const asset = chosen ?? offered[0].asset
  const { symbol, balance } = offered.find(offer => offer.asset === asset) ?? {}
  const onClose = () => {
    choose(undefined)
    options.onClose()
  }
  const entry = useDeposit({ ...options, onClose, asset, appendParams: { type: 'deposit', product } })
  return (
    <MoneyDialog
      {...{ open: options.open, title, onClose, entry, send }}
      from={{
        balance: <ServiceAmount amount={entry.balance} asset={symbol} />,
        choices: offered.map(({ asset, symbol, label = replaceName(symbol).name }) => ({ value: asset, label })),
        chosen: asset,
        onChoose: choose,
      }}
      to={{
        balance: balance === undefined ? undefined : <ServiceAmount amount={balance} asset={symbol} />,
        choices: [{ value: 'product', label: product }],
      }}
    />
  )
}

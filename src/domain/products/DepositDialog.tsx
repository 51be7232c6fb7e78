import { replaceName } from '@domain/money/assetName'
import { useState } from 'react'
import { type DepositOffer, depositOffers, type LockedOffer } from './depositOffers'
import { MoneyDialog } from './MoneyDialog'
import { ServiceAmount } from './ServiceAmount'
import { type DepositOptions, useDeposit } from './useDeposit'
import { useHeldLockAssets } from './useHeldLockAssets'

interface DepositDialogProps
  extends Pick<DepositOptions, 'open' | 'onClose' | 'memo' | 'beforeSending' | 'spelling' | 'rules'> {
  title: string
  /** Label of the button that sends. Default: the title. */
  send?: string
  /** Name of the product's account. */
  product: string
  /** What the product takes. Each opening starts with it. */
  main: DepositOffer
  /** What it takes too. */
  locked?: readonly LockedOffer[]
}

/** Deposit from the chain into a product. */
export function DepositDialog({ title, send = title, product, main, locked = [], ...options }: DepositDialogProps) {
  const [chosen, choose] = useState<string>()
  const offers = depositOffers(main, locked, useHeldLockAssets(), chosen)
  const asset = chosen ?? main.asset
  const { symbol, balance } = offers.find(offer => offer.asset === asset) ?? {}
  const onClose = () => {
    choose(undefined)
    options.onClose()
  }
  const form = useDeposit({ ...options, onClose, asset, appendParams: { type: 'deposit', product } })
  return (
    <MoneyDialog
      {...{ open: options.open, title, onClose, form, send }}
      from={{
        balance: <ServiceAmount amount={form.balance} asset={symbol} />,
        choices: offers.map(({ asset, symbol, label = replaceName(symbol).name }) => ({ value: asset, label })),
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

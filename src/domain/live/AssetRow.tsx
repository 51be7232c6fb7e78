import { coinName } from '@domain/money/assetName'
import { Button } from '@ui/Button'
import type { ReactNode } from 'react'
import { CoinIcon } from './CoinIcon'

interface AssetRowProps {
  symbol: string
  /** Default: the symbol as users know it. */
  name?: string
  /** Behind the name, says what the amount is. */
  label?: string
  /** A button without `onClick` is disabled. */
  buttons: readonly { readonly label: string; onClick?: () => void }[]
  /** The amount. */
  children: ReactNode
}

/** A row of a list of assets: an amount, and what can be done with it. */
export function AssetRow({ symbol, name = coinName(symbol), label, buttons, children }: AssetRowProps) {
  return (
    <li className="asset-row">
      <CoinIcon symbol={symbol} />
      <div className="holding">
        <p className="name">
          {name} {label && <span className="label">{label}</span>}
        </p>
        {children}
      </div>
      <div className="row-actions">
        {buttons.map(({ label, onClick }) => (
          <Button key={label} look="soft" aria-label={`${label} ${name}`} disabled={!onClick} onClick={onClick}>
            {label}
          </Button>
        ))}
      </div>
    </li>
  )
}

import type { Holdings } from '@domain/accounts/holdingsOf'
import type { ReactNode } from 'react'
import { useDisplayUnit } from './useDisplayUnit'
import { useEquivalentValues } from './useEquivalentValues'
import { ValueText } from './ValueText'

interface Props {
  holdings: Partial<Holdings>
  noPrefix?: boolean
}

/**
 * The total value of `holdings`: balances, orders and collateral less debt. Assets without a price count nothing. Shows
 * when all prices are known.
 */
export function TotalBalanceValue({ holdings, noPrefix }: Props): ReactNode {
  const unit = useDisplayUnit()
  const values = useEquivalentValues(amountsOf(holdings), unit)
  const isKnown = holdings.isComplete !== false && values.every(value => value !== undefined)
  const total = values.reduce<number>((sum, value) => sum + (value ?? 0), 0)
  return <ValueText value={isKnown ? total : undefined} unit={unit} wholeUnits noPrefix={noPrefix} />
}

function amountsOf({ balances = [], onOrder, collateral, debt }: Partial<Holdings>) {
  const listed = (sums: ReadonlyMap<string, bigint> = new Map(), sign = 1n) =>
    [...sums].map(([asset, amount]) => ({ asset, amount: sign * amount }))
  return [...balances, ...listed(onOrder), ...listed(collateral), ...listed(debt, -1n)]
}

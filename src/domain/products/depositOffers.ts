/** An asset that can be paid into a product. */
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

/** A locked asset, which can be paid in if the payer holds it. */
export interface LockedOffer extends DepositOffer {
  readonly id: string
}

/**
 * Returns what the payer can choose from. `held`: ids of the locked assets that it holds. The chosen asset stays when nothing is
 * left of it, so that no other is paid in its place.
 */
export function depositOffers(
  main: DepositOffer,
  locked: readonly LockedOffer[],
  held: readonly string[],
  chosen: string | undefined,
): readonly DepositOffer[] {
  const offered = locked.filter(({ id, asset }) => asset === chosen || held.includes(id))
  // The names are given in order: without the first locked asset, the second one has its name.
  return [main, ...offered.map((offer, index) => ({ ...offer, symbol: locked[index]?.symbol ?? offer.symbol }))]
}

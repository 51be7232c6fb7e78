import { type PriceText as PriceParts, price_to_text } from '@domain/money/priceText'
import type { ReactNode } from 'react'
import styles from './PriceText.module.css'

type PricedAsset = Parameters<typeof price_to_text>[1]

interface Props {
  /** Whole units of `base` for one of `quote`. */
  price?: number | undefined
  quote?: PricedAsset
  base?: PricedAsset
  /** Replaces the price if the caller has split it already. */
  preFormattedPrice?: PriceParts | undefined
}

/** Shows a price with its significant digits emphasised, so that a list of prices of any size is easy to compare. */
export function PriceText({ price = Number.NaN, quote, base, preFormattedPrice }: Props): ReactNode {
  const parts = preFormattedPrice ?? price_to_text(price, quote, base)
  if (!parts?.text) return null
  const [int, dec, trailing] = looksOf(parts.full)
  return (
    <>
      <span className={styles[int]}>
        {parts.int}
        {parts.text.includes('.') && '.'}
      </span>
      {parts.dec && <span className={styles[dec]}>{parts.dec}</span>}
      {parts.trailing && <span className={styles[trailing]}>{parts.trailing}</span>}
    </>
  )
}

function looksOf(price: number) {
  if (price >= 1) return ['price-integer', 'price-integer', 'price-decimal'] as const
  if (price >= 0.1) return ['price-decimal', 'price-integer', 'price-decimal'] as const
  return ['price-decimal', 'price-decimal', 'price-integer'] as const
}

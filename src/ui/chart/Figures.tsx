import { numberText } from '@core/i18n/format'
import styles from './Figures.module.css'
import type { ChartBar } from './feed'
import { useText } from './text'

const compact = new Intl.NumberFormat('en-US', { notation: 'compact', maximumSignificantDigits: 3 })

interface FiguresProps {
  bar: (Omit<ChartBar, 'time' | 'volume'> & { readonly volume?: number }) | undefined
  priceDecimals: number
  volumeDecimals: number
}

export function Figures({ bar, priceDecimals, volumeDecimals }: FiguresProps) {
  const text = useText()
  const price = (value: number) => numberText(value, priceDecimals, priceDecimals)
  const volume = (value: number) => (value < 1000 ? numberText(value, 0, volumeDecimals) : compact.format(value))
  const rows = [
    [text('exchange.open'), bar && price(bar.open)],
    [text('exchange.high'), bar && price(bar.high)],
    [text('exchange.low'), bar && price(bar.low)],
    [text('exchange.close'), bar && price(bar.close)],
    [text('exchange.volume'), bar && volume(bar.volume ?? 0)],
  ]
  return (
    <dl className={styles['figures']}>
      {rows.map(([label, value = '–']) => (
        <div key={label}>
          <dt>{label}</dt> <dd>{value}</dd>
        </div>
      ))}
    </dl>
  )
}

import styles from './AssetSymbol.module.css'

/** The whole symbol of an asset, with its prefix muted: "ZORB.BTC". Unlike its short name no other asset has it. */
export function AssetSymbol({ symbol }: { symbol: string }) {
  const start = symbol.lastIndexOf('.') + 1
  return (
    <span className={styles['symbol']}>
      {start > 0 && <span className={styles['prefix']}>{symbol.slice(0, start)}</span>}
      {symbol.slice(start)}
    </span>
  )
}

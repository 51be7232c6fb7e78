import { ownPrefix } from '@domain/money/assetName'
import styles from './AssetSymbol.module.css'

/**
 * The whole symbol of an asset: "ZORB.BTC". Unlike its short name no other asset has it. Only the maker's own prefix is muted: in
 * "JADE.BTC" it is what the user has to notice.
 */
export function AssetSymbol({ symbol }: { symbol: string }) {
  const start = symbol.startsWith(ownPrefix) ? ownPrefix.length : 0
  return (
    <span className={styles['symbol']}>
      {start > 0 && <span className={styles['prefix']}>{symbol.slice(0, start)}</span>}
      {symbol.slice(start)}
    </span>
  )
}

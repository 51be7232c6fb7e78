import { CoinIcon } from '@domain/live/CoinIcon'
import { useAsset } from '@domain/live/useChainObject'
import { useMarketStats } from '@domain/market/useMarketStats'
import { getAssetName } from '@domain/money/assetName'
import { parseDescription } from '@domain/money/description'
import { format_volume_s } from '@domain/money/formatNumber'
import { Link } from 'react-router'
import { tilePrice } from './tilePrice'

const REFRESH_MS = 35_000

/** Price, volume and change of a market within a day. `quote` and `base` are symbols. */
export function AssetsItem(props: { quote: string; base: string }) {
  const quote = useAsset(props.quote)
  const base = useAsset(props.base)
  const stats = useMarketStats(quote && base ? { quote, base } : undefined, REFRESH_MS)
  if (!quote || !base) return null
  const name = getAssetName(quote)
  const change = Number(stats?.change ?? 0)
  return (
    <Link to={`/transaction/${quote.symbol}_${base.symbol}`}>
      <CoinIcon symbol={quote.symbol} />
      <span>{parseDescription(base.options.description).short_name || getAssetName(base)}</span>
      <strong className="amount">{stats?.close && tilePrice(stats.close, { quote, base })}</strong>
      <small>
        {stats && format_volume_s(stats.volumeQuote)} {name}
      </small>
      <span className={change === 0 ? '' : `change chip ${change < 0 ? 'down' : ''}`}>{stats?.change ?? 0} %</span>
    </Link>
  )
}

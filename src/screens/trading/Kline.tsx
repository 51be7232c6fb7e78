import { LatestPrice } from './LatestPrice'
import { MarketPage } from './MarketPage'

export default function Kline() {
  return <MarketPage>{market => <LatestPrice market={market} />}</MarketPage>
}

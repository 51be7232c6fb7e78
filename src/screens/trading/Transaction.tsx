import { LatestPrice } from './LatestPrice'
import { MarketPage } from './MarketPage'

export default function Transaction() {
  return <MarketPage>{market => <LatestPrice market={market} />}</MarketPage>
}

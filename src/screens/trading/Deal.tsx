import { LatestPrice } from './LatestPrice'
import { MarketPage } from './MarketPage'

export default function Deal() {
  return <MarketPage>{market => <LatestPrice market={market} />}</MarketPage>
}

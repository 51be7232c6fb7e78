import { replaceName } from '@domain/money/assetName'
import { EarningsReport } from './EarningsReport'
import { type MiningDay, miningReport, type Share, todayReport, yesterdayReport } from './reportEndpoints'

/** What the reports of the payouts to holders have in common. */
const forHolders = {
  heading: 'webapp.home.banner.top1',
  lines: ['webapp.home.banner.top2', 'webapp.home.banner.top3'],
  columns: ['webapp.home.banner.mid4', 'webapp.home.banner.mid5', 'webapp.home.banner.mid6'],
  cells: ({ holdtokenAsset, totalEarn, allotEarn }: Share) => [replaceName(holdtokenAsset).name, totalEarn, allotEarn],
} as const

export function TodayDistribution() {
  return (
    <EarningsReport
      {...forHolders}
      endpoint={todayReport}
      totals={['webapp.home.banner.mid1', 'webapp.home.banner.mid2']}
      title="webapp.home.banner.mid3"
    />
  )
}

export function YesterdayDistribution() {
  return (
    <EarningsReport
      {...forHolders}
      endpoint={yesterdayReport}
      totals={['webapp.home.banner.mid10', 'webapp.home.banner.mid20']}
      title="webapp.home.banner.mid30"
    />
  )
}

export function Return() {
  return (
    <EarningsReport
      endpoint={miningReport}
      heading="webapp.home.banner.returnTitle"
      lines={['webapp.home.banner.returnRule']}
      title="webapp.home.banner.returnRecord"
      columns={[
        'webapp.home.banner.returnTab1',
        'webapp.home.banner.returnTab2',
        'webapp.home.banner.returnTab3',
        'webapp.home.banner.returnTab4',
      ]}
      cells={({ miningDate, priceEth, ethAmount, miningEarn }: MiningDay) => [
        miningDate,
        priceEth,
        ethAmount,
        miningEarn,
      ]}
    />
  )
}

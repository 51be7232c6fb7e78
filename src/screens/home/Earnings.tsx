import { productAssets } from '@core/config'
import { replaceName } from '@domain/money/assetName'
import { Carousel } from '@ui/Carousel'
import { ChevronRight } from 'lucide-react'
import { Link } from 'react-router'
import styles from './Earnings.module.css'
import { ReadFigure } from './ReadFigure'
import { allocations, miningEarnings } from './services'
import { useText } from './text'
import { usePublicRead } from './usePublicRead'

/** What the platform has earned. Each figure leads to its report. */
export function Earnings() {
  const text = useText()
  const allocated = usePublicRead(allocations)
  const mined = usePublicRead(miningEarnings)
  const figures = [
    {
      to: '/home/today',
      label: 'zorbHome.allocationToday',
      figure: <ReadFigure read={allocated} value={data => data.todayEarnBtc} />,
      unit: 'BTC',
    },
    {
      to: '/home/yesterday',
      label: 'zorbHome.allocationLastDay',
      figure: <ReadFigure read={allocated} value={data => data.yestDayEarnBtc} />,
      unit: 'BTC',
    },
    {
      to: '/home/return',
      label: 'zorbHome.miningLastDay',
      figure: <ReadFigure read={mined} value={data => data.mintPreEarn} />,
      unit: replaceName(mined.data?.mintAsset ?? productAssets.ZTK.symbol).name,
    },
  ] as const
  return (
    <div className={styles['earnings']} data-ground="paper">
      <Carousel
        perView={1.1}
        every={2500}
        slides={figures.map(({ to, label, figure, unit }) => (
          <Link key={to} className={`figure-box ${styles['slide']}`} to={to}>
            <span className={styles['label']}>
              {text(label)}
              <ChevronRight className="icon" />
            </span>
            <span className="amount hero">
              {figure} <small>{unit}</small>
            </span>
          </Link>
        ))}
      />
    </div>
  )
}

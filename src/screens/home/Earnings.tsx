import { replaceName } from '@domain/money/assetName'
import { Carousel } from '@ui/Carousel'
import { ChevronRight } from 'lucide-react'
import { Link } from 'react-router'
import styles from './Earnings.module.css'
import { allocations, miningEarnings } from './services'
import { useText } from './text'
import { usePublicRead } from './usePublicRead'

/** What the platform has earned. Each figure leads to its report. */
export function Earnings() {
  const text = useText()
  const { data: allocated } = usePublicRead(allocations)
  const { data: mined } = usePublicRead(miningEarnings)
  const figures = [
    { to: '/home/today', label: 'zorbHome.allocationToday', value: allocated?.todayEarnBtc, unit: 'BTC' },
    { to: '/home/yesterday', label: 'zorbHome.allocationLastDay', value: allocated?.yestDayEarnBtc, unit: 'BTC' },
    {
      to: '/home/return',
      label: 'zorbHome.miningLastDay',
      value: mined?.mintPreEarn,
      unit: replaceName(mined?.mintAsset ?? 'ZORB.ZTK').name,
    },
  ] as const
  return (
    <div className={styles['earnings']} data-ground="paper">
      <Carousel
        perView={1.1}
        every={2500}
        slides={figures.map(({ to, label, value, unit }) => (
          <Link key={to} className={styles['slide']} to={to}>
            <span className={styles['label']}>
              {text(label)}
              <ChevronRight className="icon" />
            </span>
            <span className="amount hero">
              {value || '0'} <small>{unit}</small>
            </span>
          </Link>
        ))}
      />
    </div>
  )
}

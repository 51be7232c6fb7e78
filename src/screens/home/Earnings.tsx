import { replaceName } from '@domain/money/assetName'
import { Carousel } from '@ui/Carousel'
import { Figure } from '@ui/Figure'
import { TextLoading } from '@ui/TextLoading'
import { ChevronRight } from 'lucide-react'
import { Link } from 'react-router'
import styles from './Earnings.module.css'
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
      read: allocated,
      value: allocated.data?.todayEarnBtc,
      unit: 'BTC',
    },
    {
      to: '/home/yesterday',
      label: 'zorbHome.allocationLastDay',
      read: allocated,
      value: allocated.data?.yestDayEarnBtc,
      unit: 'BTC',
    },
    {
      to: '/home/return',
      label: 'zorbHome.miningLastDay',
      read: mined,
      value: mined.data?.mintPreEarn,
      unit: replaceName(mined.data?.mintAsset ?? 'ZORB.ZTK').name,
    },
  ] as const
  return (
    <div className={styles['earnings']} data-ground="paper">
      <Carousel
        perView={1.1}
        every={2500}
        slides={figures.map(({ to, label, read, value, unit }) => (
          <Link key={to} className={styles['slide']} to={to}>
            <span className={styles['label']}>
              {text(label)}
              <ChevronRight className="icon" />
            </span>
            <span className="amount hero">
              {read.loading ? <TextLoading /> : <Figure>{value || '0'}</Figure>} <small>{unit}</small>
            </span>
          </Link>
        ))}
      />
    </div>
  )
}

import { Screen } from '@ui/Screen'
import styles from './mock.module.css'

const lines = [20, 60, 100, 140, 180]

/** The axes of a chart that has no data. */
export default function NewKline() {
  return (
    <Screen flush>
      <h1 className={styles['heading']}>{'这里是新增'}</h1>
      <svg className={styles['chart']} viewBox="0 0 320 220" aria-hidden="true">
        {lines.map(y => (
          <g key={y}>
            <path d={`M36 ${y}H320`} />
            <text x="4" y={y + 4}>
              {'555'}
            </text>
          </g>
        ))}
        <text x="100" y="212">
          {'0.21421319796954313'}
        </text>
      </svg>
    </Screen>
  )
}

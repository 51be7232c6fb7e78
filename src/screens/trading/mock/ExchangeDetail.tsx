import { Screen } from '@ui/Screen'
import styles from './mock.module.css'

const fields = [
  { placeholder: '买入价格', unit: 'CNY' },
  { placeholder: '买入数量', unit: 'BTS' },
  { placeholder: '交易额', unit: 'CNY' },
]
const upper = ['卖10', '卖9', '卖8', '卖7']
const lower = ['卖10', '卖9', '卖10', '卖10', '卖10']

/** A picture of a trading page: fixed words and figures, and no market behind them. */
export default function ExchangeDetail() {
  return (
    <Screen flush>
      <p className={styles['tabs']}>
        <strong>{'买入'}</strong>
        <span>{'卖出'}</span>
        <span>{'当前委托'}</span>
        <span>{'历史委托'}</span>
      </p>
      <div className={styles['columns']}>
        <div>
          <p>
            {'可用CNY：'}
            <strong>{'500'}</strong>
          </p>
          {fields.map(({ placeholder, unit }) => (
            <p key={placeholder} className={styles['field']}>
              <input placeholder={placeholder} aria-label={placeholder} maxLength={10} />
              {unit}
            </p>
          ))}
          <p>{'手续费：0.019384BTS'}</p>
          <button type="button" className={styles['buy']}>
            {'买入BTS'}
          </button>
          <h1>{'交易历史'}</h1>
          {[1, 2, 3, 4].map(row => (
            <p key={row} className={styles['row']}>
              <span>{'45999.561916'}</span>
              <span>{'0.0001'}</span>
            </p>
          ))}
        </div>
        <div>
          <Orders labels={upper} />
          <p className={styles['price']}>{'CNY 1.3586'}</p>
          <Orders labels={lower} />
        </div>
      </div>
    </Screen>
  )
}

function Orders({ labels }: { labels: readonly string[] }) {
  return labels.map((label, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: fixed rows, of which some are alike
    <p key={index} className={styles['row']}>
      <span>{label}</span>
      <span>{'56044.5960'}</span>
      <span>{'0.04742'}</span>
    </p>
  ))
}

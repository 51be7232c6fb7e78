import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { Head } from '@ui/Head'
import { Screen } from '@ui/Screen'
import styles from './LastOperation.module.css'

const { useText } = textsOf(trade)

/** The orders that the user's accounts have placed. */
export default function LastOperation() {
  const text = useText()
  return (
    <>
      <Head className={styles['columns']}>
        <h1 className="for-screen-readers">{text('lastOperation_title')}</h1>
        <span>{text('lastOperation_operation')}</span>
        <span>{text('lastOperation_info')}</span>
      </Head>
      <Screen flush>
        <TradeRecord />
      </Screen>
    </>
  )
}

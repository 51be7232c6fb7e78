import { trade } from '@core/i18n/texts/trade'
import { textsOf } from '@core/i18n/textsOf'
import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { Screen } from '@ui/Screen'

const { useText } = textsOf(trade)

/** The orders that the user's accounts have placed, under the bar of the phone's shell. */
export default function TradeRecordPage() {
  const text = useText()
  return (
    <Screen flush>
      <h1 className="for-screen-readers">{text('lastOperation_title')}</h1>
      <TradeRecord />
    </Screen>
  )
}

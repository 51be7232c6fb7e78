import { TradeRecord } from '@domain/market/recent/TradeRecord'
import { Screen } from '@ui/Screen'

/** The orders that the user's accounts have placed, under the bar of the phone's shell. */
export default function TradeRecordPage() {
  return (
    <Screen flush>
      <TradeRecord />
    </Screen>
  )
}

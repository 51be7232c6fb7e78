import { replaceName } from '@domain/money/assetName'
import type { GatewayTradePair } from '@domain/services/ZorbDexMethod'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { isCoreCoin } from './coinRows'
import { markup, useText } from './text'

/** What to know before coins leave the chain. */
export function WithdrawNotes({ pair }: { pair: GatewayTradePair }) {
  const text = useText()
  const symbol = pair.coinType.toUpperCase()
  const { name: available_symbol } = replaceName(symbol)
  const isCore = isCoreCoin(symbol)
  const { withdrawMinAmount } = pair
  return (
    <div className="notes">
      <p>
        <strong>{text('webapp.wallet.detail1')}</strong>
      </p>
      {withdrawMinAmount !== null && (
        <SafeHtml hasAmounts html={markup('webapp.wallet.detail2', { withdrawMinAmount, available_symbol })} />
      )}
      <p>{text(isCore ? 'gateway.pays_account' : 'webapp.wallet.detail3')}</p>
      <p>{text('webapp.wallet.detail4', { available_symbol })}</p>
      {!isCore && <p>{text('webapp.wallet.detail5')}</p>}
    </div>
  )
}

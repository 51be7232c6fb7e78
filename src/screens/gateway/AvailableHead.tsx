import { CoinIcon } from '@domain/live/CoinIcon'
import { formatCommaAmount } from '@domain/money/amountText'
import { replaceName } from '@domain/money/assetName'
import { Head } from '@ui/Head'
import styles from './AvailableHead.module.css'
import { useText } from './text'
import type { Available } from './useAvailable'

/** Names the coin of a withdrawal and how much of it there is. */
export function AvailableHead({ asset: { symbol }, balance }: Available) {
  const text = useText()
  const { name = symbol } = replaceName(symbol)
  return (
    <Head className={`${styles['pair']} ${name.length > 8 ? styles['long'] : ''}`}>
      <div>
        <p>{text('webapp.wallet.currency1')}</p>
        <strong>
          <CoinIcon symbol={symbol} />
          {name}
        </strong>
      </div>
      <div>
        <p>{text('webapp.wallet.balance')}</p>
        <strong className="amount">
          {balance.eq(0) ? 0 : formatCommaAmount(balance.toFixed())} <small>{name}</small>
        </strong>
      </div>
    </Head>
  )
}

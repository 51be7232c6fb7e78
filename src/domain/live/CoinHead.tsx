import { gateway } from '@core/i18n/texts/gateway'
import { textsOf } from '@core/i18n/textsOf'
import { replaceName } from '@domain/money/assetName'
import { Digits } from '@ui/Digits'
import { Head } from '@ui/Head'
import { TextLoading } from '@ui/TextLoading'
import styles from './CoinHead.module.css'
import { CoinIcon } from './CoinIcon'

const { useText } = textsOf(gateway)

interface CoinHeadProps {
  symbol: string
  /** The available amount as text. Undefined while it is loading. */
  balance: string | undefined
}

/** Names the coin of a withdrawal and how much of it there is. */
export function CoinHead({ symbol, balance }: CoinHeadProps) {
  const text = useText()
  const { name } = replaceName(symbol)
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
          {balance === undefined ? <TextLoading /> : <Digits>{balance}</Digits>} <small>{name}</small>
        </strong>
      </div>
    </Head>
  )
}

import { storage } from '@core/storage'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { CoinIcon } from '@domain/live/CoinIcon'
import { BalanceValueComponent } from '@domain/market/value/BalanceValueComponent'
import { replaceName } from '@domain/money/assetName'
import { Button } from '@ui/Button'
import { openMessage } from '@ui/messages/openMessage'
import { memo } from 'react'
import { useNavigate } from 'react-router'
import styles from './FinancialItem.module.css'
import { depositWay, type FinancialRow, transferWay, type Way, withdrawWay } from './financialRows'
import { useText } from './text'

const ways = [
  { label: 'webapp.wallet.upCoin', wayOf: depositWay },
  { label: 'webapp.wallet.withDraw', wayOf: withdrawWay },
  { label: 'transfer_title', wayOf: transferWay },
] as const

interface FinancialItemProps extends FinancialRow {
  /** All of it is on order. */
  isEmpty?: boolean
}

/** A coin with its amount and value, which follow the chain by themselves. */
export const FinancialItem = memo(function FinancialItem({ isEmpty = false, ...row }: FinancialItemProps) {
  const text = useText()
  const navigate = useNavigate()
  const { symbol, balance } = row
  const name = balance ? replaceName(symbol).name : symbol
  const go = (way: Way) => {
    if ('refusal' in way) return openMessage(text(way.refusal))
    if (way.kvqTab) storage.share('KvqTabs', way.kvqTab)
    navigate(way.path)
  }
  return (
    <li className="asset-row">
      <CoinIcon symbol={symbol} />
      <div className="holding">
        <p className="name">{name}</p>
        {!balance && <span className="amount nothing">{'0'}</span>}
        {balance && !isEmpty && <BalanceComponent balance={balance} hide_asset />}
        <p className={`label ${styles['value']}`}>
          {!balance && '≈ 0'}
          {balance && !isEmpty && (
            <>
              {'≈ '}
              <BalanceValueComponent balance={balance} />
            </>
          )}
        </p>
      </div>
      <div className="ways">
        {ways.map(({ label, wayOf }) => (
          <Button key={label} look="soft" aria-label={`${text(label)} ${name}`} onClick={() => go(wayOf(row))}>
            {text(label)}
          </Button>
        ))}
      </div>
    </li>
  )
})

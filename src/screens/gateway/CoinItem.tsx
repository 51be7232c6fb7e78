import { BalanceComponent } from '@domain/live/BalanceComponent'
import { CoinIcon } from '@domain/live/CoinIcon'
import { replaceName } from '@domain/money/assetName'
import { Button } from '@ui/Button'
import { openMessage } from '@ui/messages/openMessage'
import { memo } from 'react'
import { useNavigate } from 'react-router'
import { type CoinRow, depositWay, withdrawWay } from './coinRows'
import { useText } from './text'

/** A coin of the wallet tab. Its balance follows the chain by itself: a change of one leaves the other rows alone. */
export const CoinItem = memo(function CoinItem(row: CoinRow) {
  const text = useText()
  const navigate = useNavigate()
  const { name } = replaceName(row.symbol)
  const go = (way: ReturnType<typeof depositWay>) => {
    if ('path' in way) navigate(way.path)
    else openMessage(text(way.refusal))
  }
  const buttons = [
    { label: text('webapp.wallet.upCoin'), way: depositWay },
    { label: text('webapp.wallet.withDraw'), way: withdrawWay },
  ]
  return (
    <li className="asset-row">
      <CoinIcon symbol={row.symbol} />
      <div className="holding">
        <p className="name">
          {name} <span className="label">{text('webapp.wallet.amount')}</span>
        </p>
        {!row.balance && <span className="amount nothing">{'0.00000000'}</span>}
        {row.balance && !row.isEmpty && <BalanceComponent balance={row.balance} hide_asset />}
      </div>
      <div className="ways">
        {buttons.map(({ label, way }) => (
          <Button key={label} look="soft" aria-label={`${label} ${name}`} onClick={() => go(way(row))}>
            {label}
          </Button>
        ))}
      </div>
    </li>
  )
})

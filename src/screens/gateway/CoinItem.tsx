import { AssetRow } from '@domain/live/AssetRow'
import { BalanceComponent } from '@domain/live/BalanceComponent'
import { openMessage } from '@ui/messages/openMessage'
import { memo } from 'react'
import { useNavigate } from 'react-router'
import { type CoinRow, depositAction, withdrawAction } from './coinRows'
import { useText } from './text'

/** A coin of the wallet tab. Its balance follows the chain by itself: a change of one leaves the other rows alone. */
export const CoinItem = memo(function CoinItem(row: CoinRow) {
  const text = useText()
  const navigate = useNavigate()
  const go = (action: ReturnType<typeof depositAction>) => {
    if ('path' in action) navigate(action.path)
    else openMessage(text(action.error))
  }
  return (
    <AssetRow
      symbol={row.symbol}
      label={text('webapp.wallet.amount')}
      buttons={[
        { label: text('webapp.wallet.upCoin'), onClick: () => go(depositAction(row)) },
        { label: text('webapp.wallet.withDraw'), onClick: () => go(withdrawAction(row)) },
      ]}
    >
      {!row.balance && <span className="amount nothing">{'0.00000000'}</span>}
      {row.balance && !row.isEmpty && <BalanceComponent balance={row.balance} hide_asset />}
    </AssetRow>
  )
})

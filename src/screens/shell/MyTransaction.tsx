import { useAccount, useAsset } from '@domain/live/useChainObject'
import { emptyEntry, toOrderEntryForm } from '@domain/market/placing/orderEntry'
import { transactionRules } from '@domain/market/placing/orderRules'
import { placeOrder } from '@domain/market/placing/placeOrder'
import { type AbortState, tapped } from '@domain/transactions/operations'
import { Button } from '@ui/Button'
import { Dialog } from '@ui/dialogs/Dialog'
import { DialogActions } from '@ui/dialogs/DialogActions'
import { Empty } from '@ui/Empty'
import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { useState } from 'react'
import { useLocation, useParams } from 'react-router'
import { TaskEnded } from './TaskEnded'
import { useText } from './text'
import { useShellTask } from './useShellTask'

/**
 * Places a buy order, which the user confirms. The address names the market as "ZORB.ZTK_ZORB.USDT", the price in the second
 * asset and the amount of the first.
 */
export default function MyTransaction({ account }: { account: string }) {
  const { transactionID = '', priceID = '', amountID = '' } = useParams()
  const [quote = '', base = ''] = transactionID.toUpperCase().split('_')
  return <Purchase key={useLocation().key} {...{ account, quote, base }} price={priceID} amount={amountID} />
}

function Purchase(props: Readonly<Record<'account' | 'quote' | 'base' | 'price' | 'amount', string>>) {
  const text = useText()
  const account = useAccount(props.account)
  const quote = useAsset(props.quote)
  const base = useAsset(props.base)
  /** Closes the notice that the user has none of the asset to pay with. Undefined while it is closed. */
  const [closeNotice, setCloseNotice] = useState<() => void>()
  const pair = quote && base && quote.id !== base.id ? { quote, base } : undefined
  const buy = async (signal: AbortState) => {
    const tap = tapped(signal)
    if (!account || !pair) return undefined
    if (!account.balances[pair.base.id]) {
      await new Promise<void>(resolve => setCloseNotice(() => resolve))
      setCloseNotice(undefined)
      return 'cancelled'
    }
    const entry = { ...emptyEntry, priceText: props.price, amountText: props.amount }
    const form = toOrderEntryForm(entry, 'buy', pair)
    return placeOrder({ account, pair, side: 'buy', form }, transactionRules, tap)
  }
  const isOver = useShellTask(account && pair ? buy : undefined)
  const isComing = quote === undefined || base === undefined
  if (isOver) return <TaskEnded />
  if (!closeNotice && (pair || isComing)) return <Loading />
  return (
    <Screen>
      {!pair && !isComing && (
        <Empty tile="bad">
          <p>{text('gateway.no_market')}</p>
        </Empty>
      )}
      <Dialog
        open={closeNotice !== undefined}
        title={text('gateway.deposit_first')}
        look="centred"
        role="alertdialog"
        onClose={closeNotice}
        outsideClose
      >
        <DialogActions>
          <Button look="primary" onClick={closeNotice} autoFocus>
            {text('webapp.deal.sure')}
          </Button>
        </DialogActions>
      </Dialog>
    </Screen>
  )
}

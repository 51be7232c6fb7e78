import { defaultFundDepositAsset } from '@core/config'
import { ServiceAmount } from '@domain/live/ServiceAmount'
import { replaceName } from '@domain/money/assetName'
import { MoneyDialog } from '@domain/products/MoneyDialog'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { plainDecimal } from '@domain/products/productRules'
import { useDeposit } from '@domain/products/useDeposit'
import { useHeldLockAssets } from '@domain/products/useHeldLockAssets'
import { useState } from 'react'
import { useText } from '../text'
import type { FlashBalance } from '../useFlashBalances'

interface Props {
  open: boolean
  /** Undefined while it is not known. */
  wallet: FlashBalance | undefined
  onClose(): void
}

const ZDV = 'ZORB.ZDV'
const [, firstLock, secondLock] = defaultFundDepositAsset

export function ZdvDeposit({ open, wallet, onClose }: Props) {
  const text = useText()
  const [asset, choose] = useState(ZDV)
  const close = () => {
    choose(ZDV)
    onClose()
  }
  const product = text('webapp.zdvDividend.from')
  const entry = useDeposit({
    open,
    onClose: close,
    asset,
    memo: PaymentMemoCode.dividend,
    appendParams: { type: 'deposit', product },
    spelling: plainDecimal(),
  })
  const held = useHeldLockAssets()
  const offers = [
    { symbol: ZDV, balance: wallet?.balance },
    ...(held.includes(firstLock) ? [{ symbol: wallet?.lockAccountSymbol, balance: wallet?.lockAccountBalance }] : []),
    ...(held.includes(secondLock) ? [{ symbol: wallet?.lock2AccountSymbol, balance: undefined }] : []),
  ].flatMap(({ symbol, balance }) => (symbol ? [{ symbol, balance: balance ?? undefined }] : []))
  const balance = offers.find(({ symbol }) => symbol === asset)?.balance
  return (
    <MoneyDialog
      open={open}
      title={text('webapp.zdvDividend.deposit')}
      onClose={close}
      entry={entry}
      from={{
        balance: <ServiceAmount amount={entry.balance} asset={asset} />,
        choices: offers.map(({ symbol }) => ({
          value: symbol,
          label: symbol === ZDV ? text('zorbFunds.coinAcount') : replaceName(symbol).name,
        })),
        chosen: asset,
        onChoose: choose,
      }}
      to={{
        balance: balance === undefined ? undefined : <ServiceAmount amount={balance} asset={asset} />,
        choices: [{ value: 'wallet', label: product }],
      }}
      send={text('webapp.zdvDividend.deposit')}
    />
  )
}

import { useAsset } from '@domain/live/useChainObject'
import { replaceName } from '@domain/money/assetName'
import { MoneyForm } from '@domain/products/MoneyForm'
import { PaymentMemoCode } from '@domain/products/PaymentMemoCode'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { useDeposit } from '@domain/products/useDeposit'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Dialog } from '@ui/dialogs/Dialog'
import { useState } from 'react'
import { requireSwap } from './requireSwap'
import { openSwapAssets, useSwapPeriod } from './swapPeriods'
import { swapAmount, swapRules } from './swapRules'
import { useText } from './text'

interface Props {
  /** Symbol of the swap asset that is chosen at first. */
  symbol: string
  onClose(): void
}

const REFRESH_MS = 3_000

/** Swap of one asset for another: pays for it in the open period. Mount it for each opening, so that it starts empty. */
export function FlashCash({ symbol: atFirst, onClose }: Props) {
  const text = useText()
  const [symbol, setSymbol] = useState(atFirst)
  const [choice, choose] = useState({ period: '', option: '' })
  const swapAsset = useAsset(symbol)
  const { data: assets = [] } = useServiceRead(openSwapAssets, {}, { every: REFRESH_MS })
  const { data: period, loading } = useSwapPeriod(symbol, REFRESH_MS)
  const options = period?.assetSwapsPayList ?? []
  // The next period has other rates: the user chooses again.
  const option = choice.period === period?.id ? options.find(({ id }) => id === choice.option) : undefined
  const precision = swapAsset?.precision ?? 0
  const payoutOf = (amount: string) => swapAmount(amount, option?.swapRate ?? 0, precision)

  const form = useDeposit({
    open: true,
    onClose,
    asset: option?.payAsset,
    closed: !period ? text('webapp.account.flash.tip5') : !option ? text('webapp.account.flash.tip6') : undefined,
    rules: period && option ? swapRules(period, option, precision) : [],
    memo: amount =>
      period && option
        ? [PaymentMemoCode.flash, option.id, period.id, period.assetSwapsId, payoutOf(amount)].join('|')
        : '',
    beforeSending: async amount => {
      if (period && option) await requireSwap({ period, option, amount, precision })
    },
    appendParams: amount => ({
      type: 'flash',
      product: text('webapp.account.flash.flashWallet'),
      depositCoin: option?.payAsset ?? '',
      flashSymbol: symbol,
      swapRate: option?.swapRate ?? 0,
      payout: payoutOf(amount),
    }),
  })
  const { amount = '0' } = form.amount
  const none = { value: '', label: text('webapp.account.flash.tips1') }
  const symbols = [...new Set([...assets.map(({ assetSwaps }) => assetSwaps), symbol])]
  return (
    <Dialog
      open
      title={text('webapp.account.flash.flashExchange')}
      onClose={onClose}
      onSubmit={form.send}
      busy={form.busy}
    >
      <MoneyForm
        form={{ ...form, busy: form.busy || loading || !swapAsset }}
        from={{
          label: `${text('webapp.account.flash.cash')} · ${text('webapp.account.flash.bz')}`,
          choices: symbols.map(value => ({ value, label: replaceName(value).name })),
          chosen: symbol,
          onChoose: setSymbol,
        }}
        to={{
          label: `${text('webapp.account.flash.pay')} · ${text('webapp.account.flash.bz')}`,
          balance: option ? <ServiceAmount amount={form.balance} asset={option.payAsset} /> : '0',
          choices: [none, ...options.map(({ id, payAsset }) => ({ value: id, label: replaceName(payAsset).name }))],
          chosen: option?.id ?? '',
          onChoose: id => id && period && choose({ period: period.id, option: id }),
        }}
        unit={option ? replaceName(option.payAsset).name : ''}
        send={text('webapp.account.flash.confirm')}
        onCancel={onClose}
      >
        {option && swapAsset && Number(amount) > 0 && (
          <p className="row">
            <span>{text('webapp.account.flash.need')}</span>
            <ServiceAmount size="large" amount={payoutOf(amount)} asset={symbol} />
          </p>
        )}
      </MoneyForm>
    </Dialog>
  )
}

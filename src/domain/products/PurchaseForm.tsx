import { listParts } from '@core/i18n/format'
import { stepBackTo } from '@core/wayBack'
import { withinBalance } from '@domain/money/amountRules'
import { coinAmount } from '@domain/money/amountText'
import { replaceName } from '@domain/money/assetName'
import { plainNumber } from '@domain/money/plainNumber'
import { AmountField } from '@domain/paying/AmountField'
import { useAmount } from '@domain/paying/useAmount'
import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { missingReason } from '@domain/services/requests/missingReason'
import { ReadAgainButton } from '@domain/services/requests/ReadAgain'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { Button } from '@ui/Button'
import { Digits } from '@ui/Digits'
import { Checkbox } from '@ui/fields/Checkbox'
import { FieldFrame } from '@ui/fields/FieldFrame'
import { Form } from '@ui/fields/Form'
import { Select } from '@ui/fields/Select'
import { Banner } from '@ui/messages/Banner'
import { openMessage } from '@ui/messages/openMessage'
import { TextLoading } from '@ui/TextLoading'
import { type ReactNode, useId, useState } from 'react'
import { Link, useLocation, useNavigate } from 'react-router'
import { Outdated } from './Outdated'
import styles from './PurchaseForm.module.css'
import { purchaseRules } from './purchaseRules'
import { useText } from './text'

interface PurchaseFormProps {
  /** Names what the user does: "Buy funds". */
  title: string
  /** The wallet that pays, the first of the list. Nothing can be bought before it has been read. */
  payer: ServiceRead<readonly { readonly btsAccount: string }[]>
  payerLabel: string
  /** Rows below the payer. */
  terms: readonly { readonly label: string; readonly value: ReactNode }[]
  /** Symbols of what can be paid with. */
  assets: readonly string[]
  asset: string | undefined
  onAsset(symbol: string): void
  /** Called when the user changes anything in the form. */
  onEdit?(): void
  /** Balance of `asset` in the paying wallet. */
  balance: number | null | undefined
  /** The balance in words, shown in the empty field. */
  placeholder: string | undefined
  /** Titles and addresses of what the user must have read. */
  links: readonly { readonly label: string; readonly to: string }[]
  /** The page that lists what has been bought. */
  orders: { readonly label: string; readonly to: string }
  endpoint: Endpoint<unknown>
  /** Returns the parameters of a purchase, without `token`. The amount is a multiple of 100. */
  params(amount: string): Params
  /** Throws if the product is no longer on sale, or not on the terms that the form shows. */
  beforeSending(amount: string): Promise<void>
}

/** How long the button stays busy after a purchase, so that a second tap does not buy again. */
const REST_MS = 3000

/** Buys a product of the maker for an amount in hundreds. */
export function PurchaseForm(props: PurchaseFormProps) {
  const { title, payer, payerLabel, terms, assets, asset, onAsset, balance, placeholder, links, orders } = props
  const { onEdit, endpoint, params, beforeSending } = props
  const text = useText()
  const navigate = useNavigate()
  const { pathname } = useLocation()
  const id = useId()
  const [isRead, setRead] = useState(false)
  const amount = useAmount({
    balance,
    rules: purchaseRules(),
    remarks: [withinBalance(text('zorbFunds.depositFirst'))],
  })
  const [bought, setBought] = useState<{ readonly sum: string; readonly answer: string }>()
  const purchase = useServiceWrite(endpoint, { restMs: REST_MS })
  const buy = async () => {
    if (!isRead) return openMessage(text('webapp.home.newComer.tips2'))
    const paid = amount.check()
    if (paid === undefined) return
    setBought(undefined)
    const sum = coinAmount(paid, asset ?? '')
    const outcome = await purchase.send(
      { ...params(paid), token: 'token' },
      { beforeSending: () => beforeSending(paid), moves: `${title}: ${sum}` },
    )
    if (outcome.kind !== 'done') return amount.reopen()
    setBought({ sum, answer: outcome.msg || text('webapp.home.newComer.buySuccess') })
  }
  const nameOf = (symbol: string) => replaceName(symbol).name
  return (
    <Form
      busy={purchase.busy}
      className=""
      onSubmit={buy}
      onChangeCapture={() => {
        setBought(undefined)
        onEdit?.()
      }}
    >
      <dl>
        <div className="row">
          <dt>{payerLabel}</dt>
          <dd>
            {payer.loading ? (
              <TextLoading />
            ) : (
              payer.data && (payer.data[0]?.btsAccount ?? text('webapp.home.newComer.nothing2'))
            )}
          </dd>
        </div>
        {terms.map(({ label, value }) => (
          <div key={label} className="row">
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <div className={`form ${styles['fields']}`}>
        <FieldFrame id={`${id}-asset`} label={text('webapp.home.newComer.investCurrency')}>
          <Select
            wide
            id={`${id}-asset`}
            label={text('webapp.home.newComer.investCurrency')}
            options={assets.map(value => ({ value, label: nameOf(value) }))}
            value={asset}
            onChoose={onAsset}
          />
        </FieldFrame>
        <AmountField
          label={text('webapp.home.newComer.investAmount')}
          placeholder={placeholder}
          aside={
            amount.text &&
            balance !== undefined && (
              <Digits>{text('webapp.home.newComer.balance', { balance: plainNumber(balance) })}</Digits>
            )
          }
          entry={amount}
          after={asset && nameOf(asset)}
          hint={text('webapp.home.newComer.specification')}
        />
        <div className={styles['risks']}>
          <p>{text('webapp.home.newComer.riskWarning')}</p>
          <Checkbox checked={isRead} onChange={event => setRead(event.target.checked)}>
            <span>
              {text('zorbFunds.alreadyRead')}
              {listParts(links).map(part =>
                typeof part === 'string' ? (
                  part
                ) : (
                  <Link key={part.to} to={part.to} state={stepBackTo(pathname)}>
                    {text('zorbFunds.documentTitle', { title: part.label })}
                  </Link>
                ),
              )}
            </span>
          </Checkbox>
        </div>
        {!payer.data && !payer.loading && (
          <Banner level="error">
            <p>{missingReason(payer.outcome)}</p>
            <ReadAgainButton {...payer} />
          </Banner>
        )}
        <Outdated {...payer} />
        {bought && (
          <Banner level="success">
            <p>{bought.answer}</p>
            <p>{text('zorbFunds.invested', { amount: bought.sum })}</p>
            <Link className="text-button" to={orders.to}>
              {orders.label}
            </Link>
          </Banner>
        )}
        <div className="actions">
          <Button onClick={() => navigate(-1)}>{text('zorbFunds.cancel')}</Button>
          <Button type="submit" look="primary" busy={purchase.busy} disabled={!payer.data}>
            {text('zorbFunds.submit')}
          </Button>
        </div>
      </div>
    </Form>
  )
}

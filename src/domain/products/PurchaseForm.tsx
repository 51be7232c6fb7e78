import { listParts } from '@core/i18n/format'
import { replaceName } from '@domain/money/assetName'
import { shownAmount } from '@domain/paying/amountField'
import { useAmountEdits } from '@domain/paying/useAmountEdits'
import type { Params } from '@domain/services/requests/direct'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { Button } from '@ui/Button'
import { Checkbox } from '@ui/fields/Checkbox'
import { Field } from '@ui/fields/Field'
import { FieldFrame } from '@ui/fields/FieldFrame'
import { Form } from '@ui/fields/Form'
import { Select } from '@ui/fields/Select'
import { openMessage } from '@ui/messages/openMessage'
import { useTask } from '@ui/useTask'
import { type ReactNode, useId, useState } from 'react'
import { Link, useNavigate } from 'react-router'
import styles from './PurchaseForm.module.css'
import { purchaseAmount } from './purchaseAmount'
import { useText } from './text'

interface PurchaseFormProps {
  terms: readonly { readonly label: string; readonly value: ReactNode }[]
  /** Symbols of what can be paid with. */
  assets: readonly string[]
  asset: string | undefined
  onAsset(symbol: string): void
  /** Stands in the empty field: the balance. */
  placeholder: string
  /** Titles and addresses of what the user must have read. */
  links: readonly { readonly label: string; readonly to: string }[]
  endpoint: Endpoint<unknown>
  /** Gets a multiple of 100. `token` is added. */
  params(amount: string): Params
}

/** How long the result of a purchase shows. */
const ANSWER_MS = 3000

/** Buys a product of the maker for an amount in hundreds. */
export function PurchaseForm(props: PurchaseFormProps) {
  const { terms, assets, asset, onAsset, placeholder, links, endpoint, params } = props
  const text = useText()
  const navigate = useNavigate()
  const id = useId()
  /** Undefined until the user has typed or submitted. */
  const [typed, setTyped] = useState<string>()
  const [isRead, setRead] = useState(false)
  const edits = useAmountEdits(typed ?? '', setTyped)
  const amount = purchaseAmount(typed ?? '')
  const purchase = useServiceWrite(endpoint, { restMs: ANSWER_MS })
  const buying = useTask(async () => {
    if (!isRead) return openMessage(text('webapp.home.newComer.tips2'))
    setTyped(typed ?? '')
    if (amount === undefined) return
    const outcome = await purchase.send({ ...params(amount), token: 'token' })
    if (outcome.kind === 'done') openMessage(outcome.msg || text('webapp.home.newComer.buySuccess'), ANSWER_MS)
  })
  const busy = purchase.busy || buying.busy
  const nameOf = (symbol: string) => replaceName(symbol).name
  return (
    <Form busy={busy} className="" onSubmit={buying.run}>
      <dl>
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
        <Field
          label={text('webapp.home.newComer.investAmount')}
          placeholder={placeholder}
          look="money"
          value={shownAmount(typed ?? '')}
          {...edits}
          after={asset && nameOf(asset)}
          error={typed !== undefined && !amount ? text('webapp.home.newComer.formatError') : undefined}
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
                  <Link key={part.to} to={part.to}>
                    {text('zorbFunds.documentTitle', { title: part.label })}
                  </Link>
                ),
              )}
            </span>
          </Checkbox>
        </div>
        <div className="actions">
          <Button onClick={() => navigate(-1)}>{text('zorbFunds.cancel')}</Button>
          <Button type="submit" look="primary" busy={busy}>
            {text('zorbFunds.submit')}
          </Button>
        </div>
      </div>
    </Form>
  )
}

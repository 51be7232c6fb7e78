import type { WireOperation } from '@chainlib/chain/ChainNode'
import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { toBigInt } from '@chainlib/serializer/toBigInt'
import { dateText } from '@core/i18n/format'
import { useStore } from '@core/useStore'
import { AccountName } from '@domain/live/AccountName'
import { AssetSymbol } from '@domain/live/AssetSymbol'
import { FormattedAsset } from '@domain/live/FormattedAsset'
import { FormattedPrice } from '@domain/live/FormattedPrice'
import { useAccount, useAsset } from '@domain/live/useChainObject'
import { formatCommaAmount } from '@domain/money/amountText'
import { afterMarketFee, marketFeeText } from '@domain/money/marketFee'
import { AccountStore } from '@domain/user/AccountStore'
import { type DecodedMemo, decodeMemo } from '@domain/wallet/keys/decodeMemo'
import { requestUnlock, WalletUnlockStore } from '@domain/wallet/keys/unlock'
import { WalletManagerStore } from '@domain/wallet/WalletManagerStore'
import { Banner } from '@ui/messages/Banner'
import { notifyError } from '@ui/messages/notifyError'
import type { AppendParams } from '../operations'
import type { CoarseFee } from '../payableFees'
import { useText } from '../text'
import { changedAddress } from './changedAddress'
import { feesOf } from './feesOf'
import { type Amount, type OperationRow, rowsOf, type Shown } from './operationRows'
import styles from './Transaction.module.css'

interface Props {
  /** Operations in the form that the node takes. */
  operations: readonly WireOperation[]
  appendParams?: AppendParams | undefined
  coarseFee?: CoarseFee | undefined
}

/** Shows what a transaction does: its operations row by row, then its fees. */
export function Transaction({ operations, appendParams, coarseFee }: Props) {
  const text = useText()
  useStore(WalletUnlockStore, state => state) // The open keys decide which memos can be read.
  const onlyAccount = useOnlyAccount()
  const blocks = operations.map(operation => rowsOf(operation, { onlyAccount, appendParams, decodeMemo }))
  const [[first, ...others] = [], ...more] = blocks
  const isPayment = more.length === 0 && first?.shown !== undefined && 'amount' in first.shown
  const payer = isPayment && others.find(({ label }) => label === 'transfer_from')
  const changed = changedAddress(blocks.flat())
  const summary = appendParams?.type === 'summary' ? appendParams.text : undefined
  return (
    <>
      {summary && <p className={styles['summary']}>{summary}</p>}
      {isPayment && (
        <div className={styles['paid']}>
          <span className="words">{text(first.label)}</span>
          <span className="amount hero">
            <Value shown={first.shown} />
          </span>
          {payer && <Rows rows={[payer]} />}
        </div>
      )}
      {changed && (
        <Banner level="warning">
          <p className={styles['changed']}>{text('transaction.address_changed', changed)}</p>
        </Banner>
      )}
      {(isPayment ? [others.filter(row => row !== payer)] : blocks).map((rows, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the operations of a transaction keep their order
        <Rows key={index} rows={rows} />
      ))}
      <Rows rows={feesOf(operations).map(fee => ({ label: 'transfer_chargefee', shown: { amount: fee } }))} />
      {coarseFee && <Banner level="warning">{text('transaction.coarse_fee', coarseFee)}</Banner>}
    </>
  )
}

/** Returns the id of the current account if the user has no other. Each wallet links accounts of its own. */
function useOnlyAccount(): string | undefined {
  const { currentAccount, linkedAccounts } = useStore(AccountStore, state => state)
  const hasOneWallet = useStore(WalletManagerStore, ({ wallet_names }) => wallet_names.length < 2)
  const account = useAccount(currentAccount)
  return hasOneWallet && [...linkedAccounts].every(name => name === currentAccount) ? account?.id : undefined
}

function Rows({ rows }: { rows: readonly OperationRow[] }) {
  return (
    <dl className={styles['rows']}>
      {rows.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows of an operation keep their order
        <Row key={index} {...row} />
      ))}
    </dl>
  )
}

function Row({ label, shown }: OperationRow) {
  const text = useText()
  return (
    <div className="row">
      <dt>{text(label)}</dt>
      {shown && (
        <dd>
          <Value shown={shown} />
        </dd>
      )}
    </div>
  )
}

function Value({ shown }: { shown: Shown | undefined }) {
  const text = useText()
  if (!shown) return null
  if ('amount' in shown) {
    return <FormattedAsset amount={shown.amount.amount} asset={shown.amount.asset_id} wholeSymbol />
  }
  if ('received' in shown) return <Received {...shown.received} />
  if ('price' in shown) {
    const { base, quote } = shown.price
    return (
      <FormattedPrice
        base_asset={base.asset_id}
        base_amount={base.amount}
        quote_asset={quote.asset_id}
        quote_amount={quote.amount}
        wholeSymbols
      />
    )
  }
  if ('swap' in shown) {
    const [paid, bought] = shown.swap
    return (
      <>
        <AssetSymbol symbol={paid} /> {text('webapp.account.flash.dui')} <AssetSymbol symbol={bought} />
      </>
    )
  }
  if ('payout' in shown) {
    return (
      <span className="amount">
        {formatCommaAmount(shown.payout)}{' '}
        <small>
          <AssetSymbol symbol={shown.symbol} />
        </small>
      </span>
    )
  }
  if ('address' in shown) return shown.address
  if ('product' in shown) {
    return (
      <>
        {shown.product}{' '}
        <small className={styles['aside']}>
          <AccountName account={shown.account} />
        </small>
      </>
    )
  }
  if ('code' in shown) return <span className={styles['aside']}>{shown.code}</span>
  if ('accounts' in shown) return shown.accounts.map(id => <Account key={id} id={id} />)
  if ('memo' in shown) return <Memo memo={shown.memo} />
  if ('word' in shown) return text(shown.word)
  if ('date' in shown) return dateText(shown.date, 'full')
  if ('link' in shown) {
    return (
      <a href={shown.link} target="_blank" rel="noopener noreferrer">
        {shown.link}
      </a>
    )
  }
  return shown.text
}

/** What an order brings at least, and the market fee if it takes something. */
function Received({ amount, asset_id }: Amount) {
  const text = useText()
  const asset = useAsset(asset_id)
  if (!asset) return null
  const left = afterMarketFee(asset, toBigInt(amount))
  return (
    <>
      <FormattedAsset amount={left} asset={asset_id} wholeSymbol />
      {left < toBigInt(amount) && (
        <small className={`${styles['aside']} ${styles['below']}`}>
          {text('transaction_market_fee')} {marketFeeText(asset)}
        </small>
      )}
    </>
  )
}

function Account({ id }: { id: string }) {
  return <div>{ChainValidation.is_object_id(id) ? <AccountName account={id} /> : id}</div>
}

function Memo({ memo }: { memo: DecodedMemo }) {
  const text = useText()
  if (memo === 'foreign') return '-'
  if (memo === 'unreadable') return '**'
  if ('text' in memo) return <span className={styles['memo']}>{memo.text}</span>
  return (
    <button type="button" className="text-button" onClick={() => requestUnlock(memo.locked).catch(notifyError)}>
      <span className="words">{text('transfer_memoUnlock')}</span>
    </button>
  )
}

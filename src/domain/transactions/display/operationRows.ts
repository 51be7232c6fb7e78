import type { ChainAmount } from '@chainlib/chain/ChainNode'
import { timeStringToDate } from '@chainlib/chain/chainClock'
import type { MemoData } from '@chainlib/chain/objects'
import { type OperationName, operationNames } from '@chainlib/serializer/ChainTypes'
import type { OperationInput } from '@chainlib/serializer/records'
import { CHAIN_ASSET_ID, gatewayAccount } from '@core/config'
import { format_asset } from '@domain/money/formatNumber'
import type { DecodedMemo } from '@domain/wallet/keys/decodeMemo'
import { textOfMemo } from '@domain/wallet/keys/textOfMemo'
import { type AppendParams, productOf } from '../operations'
import { outsideAddress } from '../outsideAddress'
import type { Label } from '../text'

export interface Amount {
  readonly amount: ChainAmount
  readonly asset_id: string
}

/** The value beside a label. */
export type Shown =
  | { readonly amount: Amount }
  /** What an order wants, before the market fee. */
  | { readonly received: Amount }
  | { readonly price: { readonly base: Amount; readonly quote: Amount } }
  /** Symbols of what is paid and what is bought. */
  | { readonly swap: readonly [paid: string, bought: string] }
  /** What a swap or a withdrawal pays out, in whole units. */
  | { readonly payout: string; readonly symbol: string }
  /** The outside address that a signed memo names, and what the user has typed, if that is known. */
  | { readonly address: string; readonly typed?: string }
  /** A product of the maker, and the id of the account that takes its payments. */
  | { readonly product: string; readonly account: string }
  /** The code by which a product knows its payments. */
  | { readonly code: string }
  /** Ids are shown as names, other texts unchanged. */
  | { readonly accounts: readonly string[] }
  | { readonly memo: DecodedMemo }
  | { readonly word: Label }
  | { readonly date: Date }
  | { readonly link: string }
  | { readonly text: string }

export interface OperationRow {
  readonly label: Label
  readonly shown?: Shown
}

export interface RowContext {
  /** Id of the user's account, if it is the only one. What others pay or order names them. */
  readonly onlyAccount?: string | undefined
  readonly appendParams: AppendParams | undefined
  readonly decodeMemo: (memo: MemoData) => DecodedMemo
}

/** The fields of an operation in the form that the node takes: ids, keys, bytes and times are texts. */
type Sent<T> =
  | Extract<T, undefined>
  | (string extends T
      ? bigint extends T
        ? ChainAmount
        : string
      : T extends object
        ? { readonly [Name in keyof T]: Sent<T[Name]> }
        : T)
type Fields<Name extends OperationName> = Sent<OperationInput<Name>>
type Rows = readonly (OperationRow | false | undefined)[]
type RowTable = { readonly [Name in OperationName]?: (fields: Fields<Name>, context: RowContext) => Rows }

const none = '-'
const account = (label: Label, id: string | undefined): OperationRow => ({
  label,
  shown: { accounts: [id || none] },
})
const amount = (label: Label, value: Amount): OperationRow => ({ label, shown: { amount: value } })
const brings = (label: Label, value: Amount): OperationRow => ({ label, shown: { received: value } })
const price = (label: Label, base: Amount, quote: Amount): OperationRow => ({
  label,
  shown: { price: { base, quote } },
})
const plain = (label: Label, value: unknown): OperationRow => ({ label, shown: { text: String(value) } })
const record = (label: Label, value: unknown): OperationRow => ({ label, shown: { text: JSON.stringify(value) } })
const memo = (label: Label, value: DecodedMemo): OperationRow => ({ label, shown: { memo: value } })
const date = (label: Label, time: Date): OperationRow => ({ label, shown: { date: time } })

/** Listing states of `account_whitelist`: one bit for the white list, one for the black. */
const listings = [
  'transaction_no_listing',
  'transaction_white_listed',
  'transaction_black_listed',
  'transaction_white_and_black_listed',
] as const

const approvalLists = [
  'active_approvals_to_add',
  'active_approvals_to_remove',
  'owner_approvals_to_add',
  'owner_approvals_to_remove',
  'key_approvals_to_add',
  'key_approvals_to_remove',
] as const

const assetUpdate = (fields: Fields<'asset_update'> | Fields<'asset_update_bitasset'>): Rows => {
  const { issuer, new_options } = fields
  const new_issuer = 'new_issuer' in fields ? fields.new_issuer : undefined
  const rate = 'core_exchange_rate' in new_options ? new_options.core_exchange_rate : undefined
  return [
    plain('block_asset_update', fields.asset_to_update),
    account('assets_issuer', issuer),
    new_issuer !== issuer && account('assets_new_issuer', new_issuer),
    rate && price('markets_core_rate', rate.base, rate.quote),
    record('block_new_options', new_options),
  ]
}

/** The rows that the confirm dialog shows, by operation. */
const operationRows: RowTable = {
  transfer: (fields, { onlyAccount, appendParams, decodeMemo }) => {
    const decoded = fields.memo && decodeMemo(asMemo(fields.memo))
    const address = decoded && withdrawalAddress(decoded, appendParams)
    // A link can prefill a memo that names an address.
    const isWithdrawal = appendParams?.type === 'withdrawal'
    const arrives = isWithdrawal && appendParams.arrives
    const product = fields.to === gatewayAccount.id ? productOf(appendParams) : undefined
    const isTyped = address?.shown && 'typed' in address.shown && address.shown.typed === address.shown.address
    const code = (product || isTyped) && decoded && textOfMemo(decoded)
    return [
      amount('transfer_amount', fields.amount),
      fields.from !== onlyAccount && account('transfer_from', fields.from),
      arrives && { label: 'transaction.arrives', shown: arrives },
      isWithdrawal && address,
      product ? { label: 'transfer_to', shown: { product, account: fields.to } } : account('transfer_to', fields.to),
      ...flashRows(appendParams),
      decoded && (code ? { label: 'transfer_memo', shown: { code } } : memo('transfer_memo', decoded)),
      !isWithdrawal && address,
    ]
  },
  limit_order_create: ({ seller, amount_to_sell, min_to_receive }, { onlyAccount, appendParams }) => [
    ...(appendParams?.type === 'buy'
      ? [
          price('exchange.buy_price', amount_to_sell, min_to_receive),
          brings('exchange.buy_amount', min_to_receive),
          amount('exchange.total', amount_to_sell),
        ]
      : [
          price('exchange.sell_price', min_to_receive, amount_to_sell),
          amount('exchange.total', amount_to_sell),
          brings('exchange.buy_amount', min_to_receive),
        ]),
    seller !== onlyAccount && account('explorer_accounts_title', seller),
  ],
  limit_order_cancel: ({ order, fee_paying_account }) => [
    plain('transaction_orderId', order),
    account('block_feePayer', fee_paying_account),
  ],
  call_order_update: ({ funding_account, delta_collateral, delta_debt }) => [
    account('transaction_fundingAccount', funding_account),
    amount('transaction_deltaCollateral', delta_collateral),
    amount('transaction_deltaDebt', delta_debt),
  ],
  account_create: ({ name, registrar, referrer }) => [
    plain('account_name', name),
    account('account_registrar', registrar),
    account('account_lifetimeReferrer', referrer),
  ],
  account_update: () => [{ label: 'zorbPersonal.update_account' }],
  account_whitelist: ({ authorizing_account, account_to_list, new_listing }) => [
    account('block_authorizingAccount', authorizing_account),
    account('block_listedAccount', account_to_list),
    { label: 'block_new_listing', shown: { word: listings[Number(new_listing)] ?? 'transaction_no_listing' } },
  ],
  account_upgrade: ({ account_to_upgrade, upgrade_to_lifetime_member }) => [
    account('block_account_upgrade', account_to_upgrade),
    plain('block_lifetime', upgrade_to_lifetime_member),
  ],
  account_transfer: ({ account_id, new_owner }) => [
    account('transfer_from', account_id),
    account('transfer_to', new_owner),
  ],
  asset_create: fields => {
    const { issuer, symbol, precision, common_options } = fields
    const supply = (units: ChainAmount) => format_asset(units, { symbol, precision: Number(precision) })
    return [
      account('assets_issuer', issuer),
      plain('assets_symbol', symbol),
      plain('assets_precision', precision),
      plain('assets_max_supply', supply(common_options.max_supply)),
      plain('assets_description', common_options.description),
      plain('transaction_market_fee', `${Number(common_options.market_fee_percent) / 100}%`),
      plain('transaction_max_market_fee', supply(common_options.max_market_fee)),
      record('block_commonOptions', fields),
    ]
  },
  asset_update: assetUpdate,
  asset_update_bitasset: assetUpdate,
  asset_update_feed_producers: ({ asset_to_update, new_feed_producers }) => [
    plain('block_asset_update', asset_to_update),
    { label: 'block_new_producers', shown: { accounts: new_feed_producers ?? [] } },
  ],
  asset_issue: ({ issuer, asset_to_issue, issue_to_account, memo: data }, { decodeMemo }) => [
    account('block_issuer', issuer),
    amount('assets_asset_issue', asset_to_issue),
    account('transfer_to', issue_to_account),
    data && memo('transfer_memo', decodeMemo(asMemo(data))),
  ],
  asset_reserve: ({ payer, amount_to_reserve }) => [
    account('explorer_accounts_title', payer),
    plain('explorer_assets_title', amount_to_reserve.asset_id),
    amount('transfer_amount', amount_to_reserve),
  ],
  asset_fund_fee_pool: ({ from_account, asset_id, amount: units }) => [
    account('explorer_accounts_title', from_account),
    plain('explorer_assets_title', asset_id),
    amount('transfer_amount', { amount: units, asset_id: CHAIN_ASSET_ID }),
  ],
  asset_settle: ({ account: holder, amount: settled }) => [
    account('explorer_accounts_title', holder),
    plain('explorer_assets_title', settled.asset_id),
    amount('transfer_amount', settled),
  ],
  asset_publish_feed: ({ publisher, asset_id, feed }) => [
    account('transaction_publisher', publisher),
    plain('explorer_assets_title', asset_id),
    plain('explorer_maximum_short_squeeze_ratio', (Number(feed.maximum_short_squeeze_ratio) / 1000).toFixed(2)),
    plain('explorer_maintenance_collateral_ratio', (Number(feed.maintenance_collateral_ratio) / 1000).toFixed(2)),
    price('markets_core_rate', feed.core_exchange_rate.base, feed.core_exchange_rate.quote),
    price('explorer_settlement_price', feed.settlement_price.base, feed.settlement_price.quote),
  ],
  asset_claim_fees: ({ amount_to_claim, issuer }) => [
    amount('transaction_claimed', amount_to_claim),
    account('transaction_deposit_to', issuer),
  ],
  committee_member_create: ({ committee_member_account }) => [
    account('explorer_committee_members_title', committee_member_account),
  ],
  witness_create: ({ witness_account }) => [account('explorer_witness', witness_account)],
  witness_update: ({ witness_account, new_url }) => [
    account('explorer_witness', witness_account),
    !!new_url && { label: 'transaction_new_url', shown: isWebAddress(new_url) ? { link: new_url } : { text: new_url } },
  ],
  balance_claim: ({ total_claimed, deposit_to_account, balance_to_claim, balance_owner_key }) => [
    amount('transaction_claimed', total_claimed),
    account('transaction_deposit_to', deposit_to_account),
    plain('transaction_balance_id', `#${balance_to_claim.split('.')[2]}`),
    plain('transaction_balance_owner', `${balance_owner_key.slice(0, 10)}...`),
  ],
  vesting_balance_withdraw: ({ owner, amount: withdrawn }) => [
    account('transfer_to', owner),
    amount('transfer_amount', withdrawn),
  ],
  transfer_to_blind: ({ from, amount: sent, blinding_factor, outputs }) => [
    account('transfer_from', from),
    amount('transfer_amount', sent),
    plain('transaction_blinding_factor', blinding_factor),
    record('transaction_outputs', outputs[0]),
  ],
  transfer_from_blind: ({ to, amount: received, blinding_factor, inputs }) => [
    account('transfer_to', to),
    amount('transfer_amount', received),
    plain('transaction_blinding_factor', blinding_factor),
    record('transaction_inputs', inputs[0]),
  ],
  blind_transfer: ({ inputs, outputs }) => [
    record('transaction_inputs', inputs[0]),
    record('transaction_outputs', outputs[0]),
  ],
  proposal_create: ({ expiration_time, review_period_seconds, proposed_ops, fee_paying_account }, context) => {
    const end = timeStringToDate(expiration_time ?? '')
    const review = 'proposal_create_review_period'
    return [
      review_period_seconds === undefined
        ? plain(review, '—')
        : date(review, new Date(end.getTime() - Number(review_period_seconds) * 1000)),
      date('proposal_create_expiration_time', end),
      { label: 'proposal_create_proposed_operations' },
      ...proposed_ops.flatMap(({ op }) => rowsOf(op, context)),
      account('proposal_create_fee_paying_account', fee_paying_account),
    ]
  },
  proposal_update: fields => [
    account('proposal_create_fee_paying_account', fields.fee_paying_account),
    ...approvalLists.map((list): OperationRow | false => {
      const accounts = fields[list] ?? []
      return accounts.length > 0 && { label: `proposal.update.${list}`, shown: { accounts } }
    }),
  ],
}

function asMemo(memo: NonNullable<Fields<'transfer'>['memo']>): MemoData {
  return { ...memo, nonce: String(memo.nonce) }
}

function flashRows(appendParams: AppendParams | undefined): Rows {
  if (appendParams?.type !== 'flash') return []
  const { depositCoin, flashSymbol, swapRate, payout } = appendParams
  return [
    { label: 'webapp.account.flash.symbol', shown: { swap: [depositCoin, flashSymbol] } },
    plain('webapp.account.flash.flashExchange', `1 : ${swapRate}`),
    { label: 'webapp.account.flash.need', shown: { payout, symbol: flashSymbol } },
  ]
}

/**
 * Returns the target address of a withdrawal, which its memo names. The memo of a known withdrawal that names none shows whole,
 * so that it can be compared with what was typed.
 */
function withdrawalAddress(decoded: DecodedMemo, appendParams: AppendParams | undefined): OperationRow | undefined {
  const memo = textOfMemo(decoded)
  if (memo === undefined) return undefined
  const label = 'webapp.deal.address'
  const address = outsideAddress(memo)
  if (appendParams?.type === 'withdrawal') {
    return { label, shown: { address: address ?? memo, typed: appendParams.address } }
  }
  return address && memo.startsWith('03|') ? { label, shown: { address } } : undefined
}

function isWebAddress(text: string): boolean {
  return /^https?:\/\//i.test(text)
}

/** Returns the rows of an operation in the form that the node takes. An operation that is not in the table shows as JSON. */
export function rowsOf([id, fields]: readonly [number, object], context: RowContext): readonly OperationRow[] {
  const name = operationNames[id]
  const rows = name && operationRows[name]
  if (!rows) return [record('explorer_op', [id, fields])]
  // The id determines the type of the fields, which the compiler cannot derive.
  return rows(fields as never, context).filter(row => !!row)
}

import { type OperationName, operationNames } from '@chainlib/serializer/ChainTypes'
import { gatewayAccount } from '@core/config'
import { expect, test } from 'vitest'
import { changedAddress } from './changedAddress'
import { feesOf } from './feesOf'
import { type RowContext, rowsOf } from './operationRows'
import { tipsOf } from './tipsOf'

const amount = (units: number, asset_id = '1.3.1') => ({ amount: units, asset_id })

function shown(name: OperationName, fields: object, context: Partial<RowContext> = {}): string[] {
  const rows = rowsOf([operationNames.indexOf(name), fields], {
    onlyAccount: '1.2.5',
    appendParams: undefined,
    decodeMemo: () => ({ text: 'hello world' }),
    ...context,
  })
  return rows.map(row => `${row.label} ${JSON.stringify(Object.values(row.shown ?? {})[0])}`)
}

const transfer = { from: '1.2.5', to: '1.2.6', amount: amount(7), memo: { nonce: 1 } }
const order = { seller: '1.2.5', amount_to_sell: amount(10), min_to_receive: amount(20, '1.3.2') }

test('a payment names amount, payee and the whole memo', () => {
  expect(shown('transfer', transfer)).toEqual([
    'transfer_amount {"amount":7,"asset_id":"1.3.1"}',
    'transfer_to ["1.2.6"]',
    'transfer_memo {"text":"hello world"}',
  ])
  expect(shown('transfer', { ...transfer, memo: undefined })).toHaveLength(2)
})

test.each([undefined, '1.2.9'])(
  'payments and orders name the payer unless it is the only account, here %s',
  onlyAccount => {
    expect(shown('transfer', transfer, { onlyAccount })).toContain('transfer_from ["1.2.5"]')
    expect(shown('limit_order_create', order, { onlyAccount }).at(-1)).toBe('explorer_accounts_title ["1.2.5"]')
  },
)

test('a withdrawal shows where the coin goes, a flash payment what it buys', () => {
  const decodeMemo = () => ({ text: '03|BTC|1addr' })
  expect(shown('transfer', transfer, { decodeMemo }).at(-1)).toBe('webapp.deal.address "1addr"')
  const swap = { depositCoin: 'ZORB.USDT', flashSymbol: 'ZORB.ETH', swapRate: 7.5, payout: '75' }
  const appendParams = { type: 'flash', product: 'Flash wallet', ...swap } as const
  expect(shown('transfer', transfer, { appendParams })).toEqual(
    expect.arrayContaining([
      'webapp.account.flash.symbol ["ZORB.USDT","ZORB.ETH"]',
      'webapp.account.flash.flashExchange "1 : 7.5"',
      'webapp.account.flash.need "75"',
    ]),
  )
})

test.each([
  ['03|BTC|1addr', '1addr', undefined],
  ['BTC|1addr', '1addr', undefined],
  ['USDT:1addr', '1addr', undefined],
  ['03|BTC|1other', '1other', '1other'],
  ['BTC|1other', '1other', '1other'],
  ['03|BTC', '03|BTC', '03|BTC'],
  ['9f3a', '9f3a', '9f3a'],
])('a withdrawal to 1addr with the memo "%s" shows %s, and warns of %s', (memo, address, signed) => {
  const context = {
    onlyAccount: transfer.from,
    appendParams: { type: 'withdrawal', address: '1addr' },
    decodeMemo: () => ({ text: memo }),
  } as const
  const rows = rowsOf([0, transfer], context)
  // Directly below the amount.
  expect(rows[1]).toEqual({ label: 'webapp.deal.address', shown: { address, typed: '1addr' } })
  expect(changedAddress(rows)).toEqual(signed && { typed: '1addr', signed })
  // Muted as a code only where it repeats the address.
  expect(rows.at(-1)).toEqual({ label: 'transfer_memo', shown: signed ? { memo: { text: memo } } : { code: memo } })
})

test('only what a product page pays to the account of the products is named after the product', () => {
  const deposit = { ...transfer, to: gatewayAccount.id }
  const context = {
    onlyAccount: transfer.from,
    appendParams: { type: 'deposit', product: 'Fund account' },
    decodeMemo: () => ({ text: '13' }),
  } as const
  const rows = (fields: object, more = {}) => rowsOf([0, fields], { ...context, ...more }).slice(1)
  expect(rows(deposit)).toEqual([
    { label: 'transfer_to', shown: { product: 'Fund account', account: gatewayAccount.id } },
    { label: 'transfer_memo', shown: { code: '13' } },
  ])
  const plain = (to: string) => [
    { label: 'transfer_to', shown: { accounts: [to] } },
    { label: 'transfer_memo', shown: { memo: { text: '13' } } },
  ]
  // A link can prefill payee and memo.
  expect(rows(deposit, { appendParams: undefined })).toEqual(plain(gatewayAccount.id))
  expect(rows(transfer)).toEqual(plain(transfer.to))
})

test('an order reads from the side it was made on, else as a sale', () => {
  const labels = (appendParams: RowContext['appendParams']) =>
    shown('limit_order_create', order, { appendParams }).map(row => row.split(' ')[0])
  expect(labels({ type: 'buy' })).toEqual(['exchange.buy_price', 'exchange.buy_amount', 'exchange.total'])
  expect(labels({ type: 'sell' })).toEqual(['exchange.sell_price', 'exchange.total', 'exchange.buy_amount'])
  expect(labels(undefined)).toEqual(labels({ type: 'sell' }))
})

test.each([
  ['account_whitelist', { new_listing: 3 }, 'block_new_listing "transaction_white_and_black_listed"'],
  ['asset_update', { issuer: '1.2.5', new_options: {} }, 'assets_new_issuer ["-"]'],
  ['witness_update', { witness_account: '1.2.5', new_url: 'javascript:x' }, 'transaction_new_url "javascript:x"'],
  [
    'balance_claim',
    { total_claimed: amount(1), balance_to_claim: '1.15.7', balance_owner_key: 'BTS6MRyAjQq8ud7' },
    'transaction_balance_id "#7"',
  ],
  [
    'proposal_create',
    { expiration_time: '2026-01-01T01:00:00', review_period_seconds: 3600, proposed_ops: [] },
    'proposal_create_review_period "2026-01-01T00:00:00.000Z"',
  ],
  ['proposal_update', { key_approvals_to_add: ['KEY'] }, 'proposal.update.key_approvals_to_add ["KEY"]'],
  ['worker_create', { name: 'w' }, 'explorer_op "[34,{\\"name\\":\\"w\\"}]"'],
] as const)('%s shows %s', (name, fields, row) => {
  expect(shown(name, fields)).toContain(row)
})

test('only a web address becomes a link', () => {
  const rows = rowsOf([operationNames.indexOf('witness_update'), { new_url: 'https://w.example' }], {
    appendParams: undefined,
    decodeMemo: () => 'foreign',
  })
  expect(rows[1]?.shown).toEqual({ link: 'https://w.example' })
})

test('a proposal shows what it proposes', () => {
  const proposal = { expiration_time: '2026-01-01T01:00:00', proposed_ops: [{ op: [0, transfer] }] }
  expect(shown('proposal_create', proposal)).toEqual(expect.arrayContaining(shown('transfer', transfer)))
})

test('the user is told that a payment is final', () => {
  const flash = { type: 'flash', product: 'C', depositCoin: 'A', flashSymbol: 'B', swapRate: 1, payout: '1' } as const
  expect(tipsOf([[0, transfer]], undefined)).toEqual(['webapp.publicTips.tip06'])
  expect(tipsOf([[0, transfer]], flash)).toContain('webapp.account.flash.tip8')
  expect(tipsOf([[1, order]], { type: 'buy' })).toEqual([])
})

test('fees add up by their asset', () => {
  const operations = [amount(3), amount(4), amount(5, '1.3.0')].map(fee => [0, { fee }] as const)
  expect(feesOf(operations)).toEqual([
    { asset_id: '1.3.1', amount: 7n },
    { asset_id: '1.3.0', amount: 5n },
  ])
})

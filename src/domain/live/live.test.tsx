import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainObject } from '@chainlib/chain/objects'
import { dateText } from '@core/i18n/format'
import { drawText } from '@testing/drawText'
import { ScriptedNode } from '@testing/ScriptedNode'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AccountName } from './AccountName'
import { AssetName } from './AssetName'
import { BlockTime } from './BlockTime'
import { FormattedAsset } from './FormattedAsset'
import { FormattedPrice } from './FormattedPrice'
import { PriceText } from './PriceText'
import { useAccount, useAsset, useChainObject, useChainObjects } from './useChainObject'

const now = Date.parse('2024-01-01T00:00:10Z')
const head = { id: '2.1.0', time: '2024-01-01T00:00:09', recent_slots_filled: '0' }
const asset = (id: string, symbol: string, precision: number) => ({
  id,
  symbol,
  precision,
  issuer: '1.2.3',
  options: {},
})
const objects = [
  head,
  asset('1.3.0', 'BTS', 5),
  asset('1.3.1', 'ZORB.USDT', 4),
  asset('1.3.2', 'OPEN.BTC', 8),
  asset('1.3.3', 'WHOLE', 0),
  { id: '1.2.5', name: 'alice' },
  { id: '2.5.7', balance: 100 },
]
const people = { alice: '1.2.5', bob: '1.2.6', 'committee-account': '1.2.0' }
const lists = { votes: [], balances: [], vesting_balances: [], limit_orders: [], call_orders: [], proposals: [] }

const handlers = {
  get_full_accounts: ([key]: [string]) =>
    Object.entries(people)
      .filter(person => person.includes(key))
      .map(([name, id]) => [key, { account: { id, name }, statistics: { id: `2.6.${id.slice(4)}` }, ...lists }]),
  get_account_history: () => [],
  lookup_asset_symbols: ([symbol]: [string]) => [
    objects.find(object => 'symbol' in object && object.symbol === symbol),
  ],
}
const silent = { get_full_accounts: () => new Promise(() => {}) }

/** Lets answers come in and the screen follow. */
const settle = () => vi.advanceTimersByTimeAsync(100)

async function connect(node: ScriptedNode): Promise<ScriptedNode> {
  setChainNode(node)
  await ChainStore.resetCache()
  await settle()
  return node
}

let node: ScriptedNode
beforeEach(async () => {
  vi.useFakeTimers({ now })
  vi.spyOn(console, 'info').mockReturnValue()
  node = await connect(new ScriptedNode(objects, handlers))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

function word(answer: Answer<ChainObject>): string {
  if (!answer) return answer === null ? 'none' : 'loading'
  return String(answer['name'] ?? answer['symbol'] ?? answer['balance'])
}
const Account = ({ of }: { of: Answer<string> }) => word(useAccount(of))
const Asset = ({ of }: { of: Answer<string> }) => word(useAsset(of))
const Thing = ({ of }: { of: Answer<string> }) => word(useChainObject(of))

const seen = new Set<unknown>()
function List({ ids }: { ids: readonly string[] }) {
  const list = useChainObjects(ids)
  seen.add(list)
  return list.map(word).join(' ')
}

async function shown(node: ReactNode): Promise<string> {
  const drawing = drawText(node)
  await settle()
  const text = drawing.text()
  drawing.remove()
  return text
}

test.each([
  ['alice', 'alice'],
  ['1.2.5', 'alice'],
  ['#5', 'alice'],
  ['#0', 'none'],
  ['carol', 'none'],
  ['', 'none'],
  [null, 'none'],
  [undefined, 'loading'],
])('the account %s: %s', async (of, text) => expect(await shown(<Account of={of} />)).toBe(text))

test('what is not on the chain is told from what is not known yet', async () => {
  expect(await shown(<Asset of="NOTHING" />)).toBe('none')
  expect(await shown(<Thing of="2.5.8" />)).toBe('none')
  expect(await shown(<Thing of="no id" />)).toBe('none')
  await connect(new ScriptedNode(objects, { ...handlers, ...silent }))
  expect(await shown(<Account of="alice" />)).toBe('loading')
})

test('another name drops the account of the previous one at once', async () => {
  const drawing = drawText(<Account of="alice" />)
  await settle()
  drawing.draw(<Account of="bob" />)
  expect(drawing.text()).toBe('loading')
  await settle()
  expect(drawing.text()).toBe('bob')
})

test('an object follows the chain until it is removed', async () => {
  const drawing = drawText(<Thing of="2.5.7" />)
  await settle()
  expect(drawing.text()).toBe('100')
  node.notice({ id: '2.5.7', balance: 99 })
  await settle()
  expect(drawing.text()).toBe('99')
  node.notice('2.5.7')
  await settle()
  expect(drawing.text()).toBe('none')
})

test('an account stays over a new connection to its chain, and goes with another chain', async () => {
  const drawing = drawText(<Account of="alice" />)
  await settle()
  const slow = new ScriptedNode(objects, { ...handlers, ...silent })
  await connect(slow)
  expect(drawing.text()).toBe('alice')
  const foreign = new ScriptedNode(objects, { ...handlers, ...silent })
  foreign.chain_id = 'another'
  await connect(foreign)
  expect(drawing.text()).toBe('loading')
})

test('a list has one place for each id, and is the same list while nothing in it changes', async () => {
  const drawing = drawText(<List ids={['2.5.7', '', '1.2.5', '2.5.7']} />)
  await settle()
  expect(drawing.text()).toBe('100 none alice 100')
  seen.clear()
  drawing.draw(<List ids={['2.5.7', '', '1.2.5', '2.5.7']} />)
  node.notice({ id: '1.3.0', symbol: 'BTS', precision: 4 })
  await settle()
  expect(seen.size).toBe(1)
  drawing.draw(<List ids={['1.2.5']} />)
  expect(drawing.text()).toBe('alice')
})

test.each([
  [<AccountName key="" account="1.2.5" />, 'alice'],
  [<AccountName key="" account="1.2.99" />, ''],
  [<AssetName key="" name="ZORB.USDT" />, 'USDT'],
  [<AssetName key="" name="1.3.2" />, 'open.BTC'],
  [<AssetName key="" name="GONE" />, ''],
  [<FormattedAsset key="" amount={123456789} asset="BTS" />, '1,234.56789\u00a0BTS'],
  [<FormattedAsset key="" amount="123456789" asset="1.3.0" decimalOffset={3} />, '1,234.57\u00a0BTS'],
  [<FormattedAsset key="" amount={100000n} asset="BTS" hide_asset />, '1\u00a0'],
  [
    <FormattedAsset key="" amount="900719925474099312345" asset="BTS" hide_asset />,
    '9,007,199,254,740,993.12345\u00a0',
  ],
  [<FormattedAsset key="" amount={1} asset="OPEN.BTC" noPrefix hide_amount />, '\u00a0BTC'],
])('%#: shows %s', async (node, text) => expect(await shown(node)).toBe(text))

const usdt = { base_asset: 'ZORB.USDT', base_amount: 12345, quote_asset: 'BTS', quote_amount: 200000 }
test.each([
  [{ ...usdt }, '0.61725 USDT/BTS'],
  [{ ...usdt, invert: true }, '1.6200891 BTS/USDT'],
  [{ ...usdt, hide_symbols: true }, '0.61725 USDT'],
  [{ ...usdt, base_amount: 10000 }, '0.50 USDT/BTS'],
  [{ ...usdt, quote_amount: 0 }, '暂无'],
  [{ ...usdt, base_amount: 14, quote_amount: 100_000_000_000 }, '0.0000000014 USDT/BTS'],
  [{ ...usdt, base_amount: 7, quote_amount: '30000000000000000000' }, '0.00000000000000000233 USDT/BTS'],
  [{ ...usdt, base_asset: 'WHOLE', base_amount: 7, quote_asset: 'WHOLE', quote_amount: 2 }, '3.5 WHOLE/WHOLE'],
])('the price of %j is %s', async (props, text) => expect(await shown(<FormattedPrice {...props} />)).toBe(text))

test('the time of a block stays as first estimated, while later blocks come late', async () => {
  const globals = { id: '2.0.0', parameters: { block_interval: 3 } }
  const at = (time: string) => dateText(new Date(`${time}Z`), 'record')
  node = await connect(new ScriptedNode([...objects, globals, { ...head, head_block_number: 1000 }], handlers))
  const drawing = drawText(<BlockTime block_number={980} />)
  await settle()
  expect(drawing.text()).toBe(at('2023-12-31T23:59:09'))
  node.notice({ ...head, time: '2024-01-01T00:00:30', head_block_number: 1001 })
  await settle()
  expect(drawing.text()).toBe(at('2023-12-31T23:59:09'))
  drawing.draw(<BlockTime block_number={1001} />)
  expect(drawing.text()).toBe(at('2024-01-01T00:00:30'))
})

const core = { id: '1.3.0', precision: 5 }
const coin = { id: '1.3.7', precision: 3 }
const whole = { id: '1.3.7', precision: 0 }
test.each([
  [<PriceText key="" price={1234.5} quote={coin} base={core} />, '1,234.50000'],
  [<PriceText key="" price={0.05} quote={coin} base={core} />, '0.05000'],
  [<PriceText key="" price={2} quote={core} base={coin} />, '2.00000'],
  [<PriceText key="" price={200} quote={whole} base={{ ...whole, id: '1.3.8' }} />, '200'],
  [<PriceText key="" price={Number.NaN} quote={coin} base={core} />, ''],
  [<PriceText key="" price={2} quote={coin} />, ''],
])('%#: the parts of a price make up %s', async (node, text) => expect(await shown(node)).toBe(text))

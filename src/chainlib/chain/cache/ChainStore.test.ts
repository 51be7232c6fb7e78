import { ScriptedNode } from '@testing/ScriptedNode'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { ConnectionError, NodeError, setChainNode } from '../ChainNode'
import { EmitterInstance } from '../events'
import type { ChainObject } from '../objects'
import { ChainStore } from './ChainStore'
import { ClockError } from './ClockError'
import { FetchChain } from './FetchChain'

const now = Date.parse('2024-01-01T00:00:10Z')
const head = { id: '2.1.0', time: '2024-01-01T00:00:09', recent_slots_filled: String(2n ** 64n - 1n) }
const gold = { id: '1.3.1', symbol: 'GOLD', precision: 4, options: { flags: 0 } }
const dollar = { id: '1.3.2', symbol: 'USD', precision: 4, options: { flags: 0 }, bitasset_data_id: '2.4.0' }
const feed = { id: '2.4.0', current_feed: { settlement_price: 1 }, options: { short_backing_asset: '1.3.0' } }
const statistics = { id: '2.6.5', owner: '1.2.5', most_recent_op: '2.9.1' }
const balance = { id: '2.5.7', owner: '1.2.5', asset_type: '1.3.0', balance: 100 }
const order = { id: '1.7.1', seller: '1.2.5', for_sale: 5 }
const active = {
  weight_threshold: 1,
  key_auths: [
    ['old', 1],
    ['new', 1],
  ],
}
const alice = { id: '1.2.5', name: 'alice', active, options: { memo_key: 'k' }, lifetime_referrer: '1.2.5' }
const aliceInFull = {
  account: alice,
  statistics,
  registrar_name: 'registrar',
  referrer_name: 'referrer',
  lifetime_referrer_name: 'lifetime',
  votes: [],
  balances: [balance],
  vesting_balances: [],
  limit_orders: [order],
  call_orders: [],
  proposals: [],
}
const entry = (nth: number) => ({ id: `1.11.${nth}`, op: [0, {}] })

const accounts = {
  get_full_accounts: ([key]: [string]) => (['alice', '1.2.5'].includes(key) ? [[key, aliceInFull]] : []),
  get_account_history: () => [entry(1)],
}

/** Of a node that does not report all new objects. */
const set_subscribe_callback = (_: unknown, all: boolean) => (all ? Promise.reject(new NodeError('Disabled')) : null)

/** Waits until answers are stored and the subscribers are called. */
const settle = () => vi.advanceTimersByTimeAsync(50)

async function connect(node: ScriptedNode): Promise<ScriptedNode> {
  setChainNode(node)
  await ChainStore.resetCache()
  await settle()
  node.calls.length = 0
  return node
}

beforeEach(() => {
  vi.useFakeTimers({ now })
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {})
})

afterEach(async () => {
  setChainNode(undefined)
  await ChainStore.resetCache().catch(() => {})
  vi.useRealTimers()
  vi.restoreAllMocks()
})

describe('start', () => {
  test('without a connection all getters return undefined, and read later', async () => {
    await expect(ChainStore.init()).rejects.toThrow('Api not found, please initialize the api instance')
    const ask = () => [
      ChainStore.getObject('1.3.1'),
      ChainStore.getObject('1.3.1', true),
      ChainStore.getAccount('alice'),
      ChainStore.getAsset('GOLD'),
      ChainStore.getAccountRefsOfKey('key'),
      ChainStore.getBalanceObjects('address'),
      ...ChainStore.getObjectsByVoteIds(['1:0']),
    ]
    expect(new Set(ask())).toEqual(new Set([undefined]))
    await settle()

    setChainNode(new ScriptedNode([head, gold], { ...accounts, lookup_asset_symbols: () => [gold] }))
    await ChainStore.init()
    expect(ChainStore.getEstimatedChainTimeOffset()).toBe(Date.now() - Date.parse(`${head.time}Z`))
    const found = Promise.all([FetchChain('getAccount', 'alice'), FetchChain('getAsset', 'GOLD')])
    await settle()
    expect(await found).toMatchObject([{ name: 'alice' }, { symbol: 'GOLD' }])
  })

  test('all callers share one start, also when a reset replaces it', async () => {
    const node = new ScriptedNode([head], {
      get_objects: vi
        .fn()
        .mockReturnValueOnce(new Promise(() => {}))
        .mockReturnValue([head]),
    })
    setChainNode(node)
    const starts = [ChainStore.init(), ChainStore.init()]
    expect(node.asked('set_subscribe_callback')).toHaveLength(1)
    starts.push(ChainStore.resetCache())
    await Promise.all(starts)
    expect(ChainStore.subscribed).toBe(true)
    expect(node.asked('set_subscribe_callback')).toHaveLength(2)
  })

  test('a node that does not report all new objects still reports new blocks', async () => {
    const node = new ScriptedNode([head], { set_subscribe_callback })
    setChainNode(node)
    await ChainStore.resetCache()
    expect(ChainStore.subscribed).toBe(true)
    // It reports what is read after the subscription.
    expect(node.calls.slice(-2)).toEqual([
      ['set_subscribe_callback', expect.any(Function), false],
      ['get_objects', [head.id]],
    ])
  })

  test('an old head block is read six times, then the start fails with a ClockError', async () => {
    const node = new ScriptedNode([{ ...head, time: '2023-12-31T23:58:00' }])
    setChainNode(node)
    const start = ChainStore.resetCache()
    const outcome = expect(start).rejects.toBeInstanceOf(ClockError)
    await vi.advanceTimersByTimeAsync(5000)
    await outcome
    expect(node.asked('get_objects')).toHaveLength(6)
    expect(ChainStore.subscribed).toBe(false)
    expect(ChainStore.subError).toBeInstanceOf(Error)
  })

  test('what is asked for behind the subscription is read once, and followed', async () => {
    const get_full_accounts = async (key: [string]) => {
      await new Promise(resolve => setTimeout(resolve, 10))
      return accounts.get_full_accounts(key)
    }
    const node = new ScriptedNode([head, gold, balance, order], { ...accounts, get_full_accounts })
    setChainNode(node)
    const start = ChainStore.resetCache()
    const ask = () => [ChainStore.getAccount('alice'), ChainStore.getAsset('1.3.1')]
    expect(ask()).toEqual([undefined, undefined])
    await start
    await settle()
    expect(ask()).toMatchObject([{ name: 'alice' }, { symbol: 'GOLD' }])
    expect(node.asked('get_full_accounts')).toHaveLength(1)
    expect(node.asked('get_objects').filter(([ids]) => String(ids) === '1.3.1')).toHaveLength(1)
  })

  test('an account that is asked for behind a refused subscription is read again, however late its answer is', async () => {
    const get_full_accounts = async (key: [string]) => {
      await new Promise(resolve => setTimeout(resolve, 10))
      return accounts.get_full_accounts(key)
    }
    const handlers = { ...accounts, get_full_accounts, set_subscribe_callback }
    const node = new ScriptedNode([head, balance, order], handlers)
    setChainNode(node)
    const start = ChainStore.resetCache()
    ChainStore.getAccount('alice')
    await start
    await settle()
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')).toMatchObject({ name: 'alice' })
    expect(node.asked('get_full_accounts')).toHaveLength(2)
  })

  test('an account that is answered before the subscription is read again', async () => {
    let confirm = (_: unknown) => {}
    const subscription = new Promise(resolve => {
      confirm = resolve
    })
    const known = [head, alice, statistics, balance, order]
    const node = new ScriptedNode(known, { ...accounts, set_subscribe_callback: () => subscription })
    setChainNode(node)
    const start = ChainStore.resetCache()
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')).toMatchObject({ name: 'alice' })
    confirm(null)
    await start
    expect(ChainStore.getAccount('alice')).toBeUndefined()
    await settle()
    expect(ChainStore.getAccount('alice')).toMatchObject({ name: 'alice' })
    expect(node.asked('get_full_accounts')).toHaveLength(2)
  })

  test('a node whose blocks are old is read, but its notices are ignored', async () => {
    const node = new ScriptedNode([{ ...head, time: '2023-12-31T23:58:00' }, gold])
    setChainNode(node)
    await expect(ChainStore.resetCache(true, 0)).rejects.toBeInstanceOf(ClockError)
    ChainStore.getObject('1.3.1')
    await settle()
    node.notice({ ...gold, precision: 7 })
    expect(ChainStore.getObject('1.3.1')).toEqual(gold)
  })

  test('objects that were read before the subscription are read again', async () => {
    const node = new ScriptedNode([head, gold])
    setChainNode(node)
    ChainStore.getObject('1.3.1', true)
    await settle()
    node.objects.set('1.3.1', { ...gold, precision: 5 })
    await ChainStore.init()
    await settle()
    expect(ChainStore.getObject('1.3.1')).toMatchObject({ precision: 5 })
  })
})

describe('objects', () => {
  test('an object is requested once, and again after a failure', async () => {
    const read = vi.fn().mockReturnValueOnce([head]).mockRejectedValueOnce(new Error('broken')).mockReturnValue([gold])
    const node = await connect(new ScriptedNode([], { get_objects: read }))
    for (let redraw = 0; redraw < 3; redraw++) expect(ChainStore.getObject('1.3.1')).toBeUndefined()
    expect(node.calls).toEqual([['get_objects', ['1.3.1']]])
    await settle()
    expect(ChainStore.getObject('1.3.1')).toBeUndefined()
    await settle()
    expect(ChainStore.getObject('1.3.1')).toEqual(gold)
    expect(node.calls).toHaveLength(2)
  })

  test('an object that does not exist is null, and is not requested again', async () => {
    const node = await connect(new ScriptedNode([head], { ...accounts, lookup_asset_symbols: () => [null] }))
    const ask = () => [ChainStore.getObject('1.3.9'), ChainStore.getAsset('NONE'), ChainStore.getAccount('nobody')]
    expect(ask()).toEqual([undefined, undefined, undefined])
    await settle()
    expect(ask()).toEqual([null, null, null])
    expect(node.calls).toHaveLength(3)
    expect([ChainStore.getAsset(''), ChainStore.getAccount('Alice'), ChainStore.getAccount('1.3.1')]).toEqual([
      null,
      null,
      null,
    ])
    expect(() => ChainStore.getObject('abc')).toThrow('argument is not an object id: "abc"')
  })

  test('a free name can be registered later', async () => {
    const node = await connect(new ScriptedNode([head], accounts))
    ChainStore.getAccount('bob')
    await settle()
    expect(ChainStore.getAccount('bob')).toBeNull()
    node.notice({ ...alice, id: '1.2.6', name: 'bob' })
    expect(ChainStore.getAccount('bob')).toBeUndefined()
  })

  test('several quick changes call each subscriber once, even if another one throws', async () => {
    const node = await connect(new ScriptedNode([head]))
    const calls: string[] = []
    const unsubscribe = [
      ChainStore.subscribe(() => {
        calls.push('first')
        unsubscribe[1]?.()
        throw new Error('in a component')
      }),
      ChainStore.subscribe(() => calls.push('second')),
      ChainStore.subscribe(() => calls.push('third')),
    ]
    for (let change = 0; change < 10; change++) node.notice({ ...gold, precision: change })
    expect(calls).toEqual([])
    await settle()
    expect(calls).toEqual(['first', 'third'])
    unsubscribe[0]?.()
    unsubscribe[2]?.()
  })

  test('an update replaces only what it changes', async () => {
    const node = await connect(new ScriptedNode([head, gold, { ...order, sell_price: { base: [1], quote: [2] } }]))
    ChainStore.getObject('1.3.1')
    ChainStore.getObject('1.7.1')
    await settle()
    const before = [ChainStore.getObject('1.3.1'), ChainStore.getObject('1.7.1')]
    node.notice(gold, { ...order, for_sale: 1, sell_price: { base: [1], quote: [3] } })
    const after = [ChainStore.getObject('1.3.1'), ChainStore.getObject('1.7.1')]
    expect(after[0]).toBe(before[0])
    expect(after[1]).toEqual({ ...order, for_sale: 1, sell_price: { base: [1], quote: [3] } })
    expect(Reflect.get(Object(after[1]?.['sell_price']), 'base')).toBe(
      Reflect.get(Object(before[1]?.['sell_price']), 'base'),
    )
  })

  test('a market-issued asset is undefined until its feed is known, also after a failed read', async () => {
    const read = vi
      .fn((ids: readonly string[]) => ids.map((id): ChainObject | undefined => (id === '2.4.0' ? feed : dollar)))
      .mockReturnValueOnce([head])
      .mockReturnValueOnce([dollar])
      .mockImplementationOnce(() => {
        throw new Error('broken')
      })
    const node = await connect(new ScriptedNode([], { get_objects: read }))
    const updates: unknown[] = []
    EmitterInstance().on('bitasset-update', asset => updates.push(asset))
    ChainStore.getAsset('1.3.2')
    await settle()
    expect(ChainStore.getAsset('1.3.2')).toBeUndefined()
    await settle()
    const asset = ChainStore.getAsset('1.3.2')
    expect(asset?.bitasset).toEqual({ ...feed, asset_id: '1.3.2' })
    expect(updates).toEqual([asset])

    node.notice({ ...feed, current_feed: { settlement_price: 2 } })
    expect(ChainStore.getAsset('USD')?.bitasset?.current_feed).toEqual({ settlement_price: 2 })
  })

  test('removed orders are emitted and removed from their account', async () => {
    const node = await connect(new ScriptedNode([head, order], accounts))
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')?.orders).toEqual(new Set(['1.7.1']))
    const cancelled: unknown[] = []
    const listen = (ids: readonly string[]) => cancelled.push(ids)
    EmitterInstance().on('cancel-order', listen)
    node.notice('1.7.1', '1.7.99')
    EmitterInstance().off('cancel-order', listen)
    expect(cancelled).toEqual([['1.7.1', '1.7.99']])
    expect(ChainStore.getAccount('alice')?.orders).toEqual(new Set())
    expect(ChainStore.getObject('1.7.1')).toBeNull()
  })

  test('orders of other accounts are kept only if they were requested', async () => {
    const stranger = { ...order, id: '1.7.2', seller: '1.2.77' }
    const node = await connect(new ScriptedNode([head, stranger]))
    node.notice(stranger, { ...alice, id: '1.2.77', name: 'stranger' })
    expect([ChainStore.getObject('1.7.2'), ChainStore.getObject('1.2.77', false, false, true)]).toEqual([
      undefined,
      undefined,
    ])
    await settle()
    expect(ChainStore.getObject('1.7.2')).toEqual(stranger)
    node.notice({ ...stranger, for_sale: 1 })
    expect(ChainStore.getObject('1.7.2')).toMatchObject({ for_sale: 1 })
  })

  test('unknown votes are looked up in one request', async () => {
    const witness = { id: '1.6.1', witness_account: '1.2.5', vote_id: '1:0' }
    const lookup = (votes: readonly string[]) => votes.map(vote => (vote === '1:0' ? witness : null))
    const node = await connect(new ScriptedNode([head], { lookup_vote_ids: lookup }))
    expect(ChainStore.getObjectsByVoteIds(['1:0', '2:9'])).toEqual([undefined, undefined])
    await settle()
    expect(node.calls).toEqual([['lookup_vote_ids', ['1:0', '2:9']]])
    expect(ChainStore.getObjectsByVoteIds(['1:0', '2:9'])).toEqual([witness, null])
    expect(ChainStore.getWitnessById('1.2.5')).toEqual(witness)
  })
})

describe('accounts', () => {
  test('one request reads an account with its objects, and notices update them', async () => {
    const node = await connect(new ScriptedNode([head, balance, order], accounts))
    for (let redraw = 0; redraw < 3; redraw++) expect(ChainStore.getAccount('alice')).toBeUndefined()
    await settle()
    const account = ChainStore.getAccount('alice')
    expect(account).toMatchObject({ ...alice, balances: { '1.3.0': '2.5.7' }, assets: [], referrer_name: 'referrer' })
    expect(account?.history).toEqual([entry(1)])
    expect(account && ChainStore.getAccountBalance(account, '1.3.0')).toBe(100)
    expect(ChainStore.getAccount('1.2.5')).toBe(account)
    expect(node.asked('get_full_accounts')).toEqual([[['alice'], true]])

    node.notice({ ...balance, balance: '70' }, { ...balance, id: '2.5.8', asset_type: '1.3.1', balance: 3 })
    const changed = ChainStore.getAccount('alice')
    expect(changed && ['1.3.0', '1.3.1'].map(asset => ChainStore.getAccountBalance(changed, asset))).toEqual(['70', 3])
    await settle()
    // The node reports changes only of coins and orders that were read by their id.
    expect(node.asked('get_objects').at(-1)).toEqual([['2.5.8']])
  })

  test('a free name is looked up again, every five seconds, if the node does not report new accounts', async () => {
    const found: unknown[] = []
    const handlers = { ...accounts, get_full_accounts: () => found, set_subscribe_callback }
    const node = await connect(new ScriptedNode([head], handlers))
    ChainStore.getAccount('alice')
    await settle()
    found.push(['alice', aliceInFull])
    for (const reads of [1, 2]) {
      expect(ChainStore.getAccount('alice')).toBeNull()
      expect(node.asked('get_full_accounts')).toHaveLength(reads)
      await vi.advanceTimersByTimeAsync(5000)
    }
    expect(ChainStore.getAccount('alice')?.name).toBe('alice')
  })

  test('an account is read again after each operation if the node may not report what that has brought', async () => {
    const first = { ...aliceInFull, balances: [], limit_orders: [] }
    const get_full_accounts = vi
      .fn()
      .mockReturnValueOnce([['alice', first]])
      .mockReturnValue([['1.2.5', aliceInFull]])
    const handlers = { ...accounts, get_full_accounts, set_subscribe_callback }
    const node = await connect(new ScriptedNode([head, balance, order], handlers))
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')).toMatchObject({ balances: {}, orders: new Set() })
    // Such a node may report an operation only to those who have asked for the statistics by their id.
    expect(node.asked('get_objects')).toEqual([[[statistics.id]]])
    ChainStore.onUpdate([[{ ...statistics, most_recent_op: '2.9.2' }]])
    expect(ChainStore.getAccount('alice')?.name).toBe('alice')
    await settle()
    expect(ChainStore.getAccount('alice')).toMatchObject({ balances: { '1.3.0': '2.5.7' }, orders: new Set(['1.7.1']) })
  })

  test('an operation during the last read of an account is not missed', async () => {
    let op = 0
    const operate = () => ChainStore.onUpdate([[{ ...statistics, most_recent_op: `2.9.${++op}` }]])
    const get_full_accounts = vi.fn(async () => {
      const newest = { ...statistics, most_recent_op: `2.9.${op}` }
      const full = { ...aliceInFull, statistics: newest, limit_orders: op === 4 ? [order] : [] }
      await Promise.resolve()
      if (op > 0 && op < 4) operate()
      return [['alice', full]]
    })
    await connect(new ScriptedNode([head, balance, order], { ...accounts, get_full_accounts, set_subscribe_callback }))
    ChainStore.getAccount('alice')
    await settle()
    operate()
    for (let getter = 1; getter <= 3; getter += 1) {
      ChainStore.getAccount('alice')
      await settle()
    }
    expect(ChainStore.getAccount('alice')?.orders).toEqual(new Set(['1.7.1']))
    expect(get_full_accounts).toHaveBeenCalledTimes(5)
  })

  test('a list that the node leaves out of an account is empty', async () => {
    const get_full_accounts = () => [['alice', { account: alice, statistics }]]
    await connect(new ScriptedNode([head], { ...accounts, get_full_accounts }))
    ChainStore.getAccount('alice')
    await settle()
    const empty = new Set()
    const lists = { balances: {}, orders: empty, call_orders: empty, proposals: empty, vesting_balances: empty }
    expect(ChainStore.getAccount('alice')).toMatchObject({ name: 'alice', history: [entry(1)], ...lists })
  })

  test('a key that was removed from an authority is gone', async () => {
    const node = await connect(new ScriptedNode([head], accounts))
    ChainStore.getAccount('alice')
    await settle()
    node.notice({ ...alice, active: { weight_threshold: 1, key_auths: [['new', 1]] } })
    expect(ChainStore.getAccount('alice')).toMatchObject({
      active: { key_auths: [['new', 1]] },
      balances: { '1.3.0': '2.5.7' },
    })
  })

  test('an account that was read without a subscription is read again to subscribe', async () => {
    const node = await connect(new ScriptedNode([head], accounts))
    ChainStore.getAccount('alice', false)
    await settle()
    expect(ChainStore.getAccount('alice', false)?.name).toBe('alice')
    for (let redraw = 0; redraw < 3; redraw++) expect(ChainStore.getAccount('alice')).toBeUndefined()
    await settle()
    expect(ChainStore.getAccount('alice')?.name).toBe('alice')
    expect(node.asked('get_full_accounts')).toEqual([
      [['alice'], false],
      [['1.2.5'], true],
    ])
  })

  test('a failed read of an account is repeated after five seconds at the earliest', async () => {
    const read = vi.fn(accounts.get_full_accounts).mockImplementationOnce(() => {
      throw new Error('broken')
    })
    await connect(new ScriptedNode([head], { ...accounts, get_full_accounts: read }))
    ChainStore.getAccount('alice')
    await settle()
    ChainStore.getAccount('alice')
    expect(read).toHaveBeenCalledTimes(1)
    await vi.advanceTimersByTimeAsync(5000)
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')?.name).toBe('alice')
  })

  test('the error "no such account" means that the account does not exist', async () => {
    const get_full_accounts = () => {
      throw new NodeError('Assert Exception: account: no such account')
    }
    await connect(new ScriptedNode([head], { get_full_accounts }))
    ChainStore.getAccount('nobody')
    await settle()
    expect(ChainStore.getAccount('nobody')).toBeNull()
  })

  test('a full page of new history replaces the older entries, which may not follow it', async () => {
    const pages = [[entry(2), entry(1)], [entry(3)], [entry(99), entry(98)]]
    const node = await connect(new ScriptedNode([head], { ...accounts, get_account_history: () => pages.shift() }))
    ChainStore.getAccount('alice')
    await settle()
    const ids = () => ChainStore.getAccount('alice')?.history?.map(({ id }) => id)
    node.notice({ ...statistics, most_recent_op: '2.9.2' }, { ...statistics, most_recent_op: '2.9.2' })
    await settle()
    expect(ids()).toEqual(['1.11.3', '1.11.2', '1.11.1'])
    expect(node.asked('get_account_history').at(-1)).toEqual(['1.2.5', '1.11.2', 100, '1.11.0'])
    await ChainStore.fetchRecentHistory('1.2.5', 2)
    expect(ids()).toEqual(['1.11.99', '1.11.98'])
  })

  test('operations of an account that nothing asks for any more cost one request, and a getter brings the others', async () => {
    const get_account_history = vi.fn(accounts.get_account_history)
    const node = await connect(new ScriptedNode([head, balance, order], { ...accounts, get_account_history }))
    ChainStore.getAccount('alice')
    await settle()
    node.calls.length = 0
    for (let nth = 2; nth < 9; nth += 1) {
      get_account_history.mockReturnValue([entry(nth)])
      const link = { id: `2.9.${nth}`, account: '1.2.5', operation_id: `1.11.${nth}` }
      node.notice(
        link,
        { ...statistics, most_recent_op: link.id },
        ...(nth > 3 ? [{ ...order, id: `1.7.9${nth}` }] : []),
      )
      await settle()
    }
    expect(node.calls).toEqual([['get_account_history', '1.2.5', '1.11.1', 100, '1.11.0']])
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')?.history?.[0]).toEqual(entry(8))
    const orders = [order.id, '1.7.94', '1.7.95', '1.7.96', '1.7.97', '1.7.98']
    expect(node.asked('get_objects').at(-1)).toEqual([[balance.id, ...orders]])
    expect(node.calls).toHaveLength(3)
  })

  test('a history that the node refuses is read again every five seconds, however many operations there are', async () => {
    const get_account_history = vi.fn(accounts.get_account_history)
    const node = await connect(new ScriptedNode([head, balance, order], { ...accounts, get_account_history }))
    const stop = ChainStore.subscribe(() => ChainStore.getAccount('alice'))
    ChainStore.getAccount('alice')
    await settle()
    node.calls.length = 0
    get_account_history.mockImplementation(() => {
      throw new NodeError('Too many requests')
    })
    for (let nth = 2; nth < 21; nth += 1) {
      node.notice({ ...statistics, most_recent_op: `2.9.${nth}` })
      await vi.advanceTimersByTimeAsync(1000)
    }
    expect(node.asked('get_account_history')).toHaveLength(4)
    get_account_history.mockReturnValue([entry(2)])
    await vi.advanceTimersByTimeAsync(5000)
    expect(ChainStore.getAccount('alice')?.history).toEqual([entry(2), entry(1)])
    stop()
  })

  test('objects that the node refuses to read again are asked for every five seconds, all in one request', async () => {
    let isBusy = false
    const get_objects = (ids: readonly string[]) => {
      if (isBusy) throw new NodeError('Too many requests')
      return ids.map(id => node.objects.get(id))
    }
    const node: ScriptedNode = new ScriptedNode([head, balance, order, statistics], { ...accounts, get_objects })
    await connect(node)
    isBusy = true
    ChainStore.getAccount('alice')
    await settle()
    node.notice({ ...order, id: '1.7.2' })
    await vi.advanceTimersByTimeAsync(9000)
    isBusy = false
    node.objects.set(balance.id, { ...balance, balance: 30 })
    await vi.advanceTimersByTimeAsync(9000)
    expect(ChainStore.getObject(balance.id)).toMatchObject({ balance: 30 })
    const known = [statistics.id, balance.id, order.id]
    const all = [...known, '1.7.2']
    expect(node.asked('get_objects')).toEqual([[known], [['1.7.2']], [all], [all]])
  })

  test('objects that the last node has refused are not asked of the next one', async () => {
    const get_objects = ([id]: readonly string[]) => {
      if (id === head.id) return [head]
      throw new NodeError('Too many requests')
    }
    await connect(new ScriptedNode([head], { ...accounts, get_objects }))
    ChainStore.getAccount('alice')
    await settle()
    const next = await connect(new ScriptedNode([head]))
    await vi.advanceTimersByTimeAsync(5000)
    expect(next.calls).toEqual([])
  })

  test('account_ids_by_key is the same map until it changes', async () => {
    await connect(new ScriptedNode([head], { get_key_references: () => [['1.2.5', '1.2.6']] }))
    const before = ChainStore.account_ids_by_key
    ChainStore.getAccountRefsOfKey('key')
    expect(ChainStore.account_ids_by_key).toBe(before)
    await settle()
    expect(ChainStore.account_ids_by_key).not.toBe(before)
    expect(ChainStore.getAccountRefsOfKey('key')).toEqual(new Set(['1.2.5', '1.2.6']))
  })

  test('many keys are looked up in lots that a node takes, and one that it refuses hides no other', async () => {
    const get_key_references = (keys: readonly string[]) => {
      if (keys.includes('key 7')) throw new NodeError('no key')
      return keys.map(key => (key === 'key 249' ? ['1.2.5'] : []))
    }
    const node = await connect(new ScriptedNode([head], { get_key_references }))
    const keys = Array.from({ length: 250 }, (_, i) => `key ${i}`)
    const sizes = () => node.asked('get_key_references').map(([lot]) => Array.isArray(lot) && lot.length)
    for (const key of keys) ChainStore.getAccountRefsOfKey(key)
    await settle()
    expect(sizes().slice(0, 3)).toEqual([100, 100, 50])
    expect(keys.filter(key => !ChainStore.getAccountRefsOfKey(key))).toEqual(['key 7'])
    expect(ChainStore.getAccountRefsOfKey('key 7')).toBeNull()
    expect(ChainStore.getAccountRefsOfKey('key 249')).toEqual(new Set(['1.2.5']))
  })

  test.each([
    [undefined, undefined],
    [null, 'unknown'],
    [{ lifetime_referrer: '1.2.5' }, 'lifetime'],
    [{ lifetime_referrer: '1.2.1', membership_expiration_date: '2024-01-01T00:00:09' }, 'basic'],
    [{ lifetime_referrer: '1.2.1', membership_expiration_date: '2024-01-01T00:00:11' }, 'annual'],
  ])('member status of %j: %s', async (members, status) => {
    await connect(new ScriptedNode([head], accounts))
    ChainStore.getAccount('alice')
    await settle()
    const account = ChainStore.getAccount('alice')
    expect(ChainStore.getAccountMemberStatus(members && account && { ...account, ...members })).toBe(status)
  })
})

describe('notices that arrive before an answer', () => {
  test('an order that was removed while its account was read is removed', async () => {
    // The node still names the order in the account, but has no such object any more.
    await connect(new ScriptedNode([head, balance], accounts))
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')?.orders).toEqual(new Set())
    expect(ChainStore.getObject('1.7.1')).toBeNull()
  })

  test('a late answer replaces neither a newer balance nor a removed order', async () => {
    const node = await connect(new ScriptedNode([head, balance, order], accounts))
    ChainStore.getAccount('alice')
    await settle()
    let answer = (_: unknown) => {}
    const late = new Promise(resolve => {
      answer = resolve
    })
    const slow = new ScriptedNode([], { get_objects: () => late })
    setChainNode(slow)
    ChainStore.clearObjectCache(balance.id)
    ChainStore.clearObjectCache(order.id)
    expect([ChainStore.getObject(balance.id), ChainStore.getObject(order.id)]).toEqual([undefined, undefined])
    node.notice({ ...balance, balance: 70 }, order.id)
    answer([balance])
    await settle()
    expect([ChainStore.getObject(balance.id), ChainStore.getObject(order.id)]).toEqual([
      { ...balance, balance: 70 },
      null,
    ])
  })

  test('an account that changes while it is read is read again', async () => {
    const spent = { ...aliceInFull, balances: [{ ...balance, balance: 30 }], limit_orders: [] }
    const node: ScriptedNode = new ScriptedNode([head, { ...balance, balance: 30 }], {
      ...accounts,
      get_full_accounts: vi
        .fn()
        .mockImplementationOnce(async () => {
          await Promise.resolve()
          node.notice({ ...statistics, most_recent_op: '2.9.2' })
          return [['alice', aliceInFull]]
        })
        .mockReturnValue([['alice', spent]]),
    })
    await connect(node)
    ChainStore.getAccount('alice')
    await settle()
    const account = ChainStore.getAccount('alice')
    expect(account && ChainStore.getAccountBalance(account, '1.3.0')).toBe(30)
    expect(node.asked('get_full_accounts')).toHaveLength(2)
  })

  test('an order that is reported during the last read of a busy account stays', async () => {
    const placed = { id: '1.7.2', seller: '1.2.5', for_sale: 6 }
    let reads = 0
    const get_full_accounts = async () => {
      const answer = [['alice', aliceInFull]]
      await Promise.resolve()
      reads += 1
      node.notice({ ...statistics, most_recent_op: `2.9.${reads + 1}` }, ...(reads === 3 ? [placed] : []))
      return answer
    }
    const node = new ScriptedNode([head, balance, order, placed, statistics], { ...accounts, get_full_accounts })
    await connect(node)
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')?.orders).toEqual(new Set(['1.7.1', '1.7.2']))
    expect(reads).toBe(3)
    expect(node.asked('get_objects').at(-1)).toEqual([[statistics.id, balance.id, order.id, placed.id]])
  })

  test('a record without an id does not affect the read that it overtakes', async () => {
    const settlement = JSON.parse('{"owner":"1.2.9","balance":{},"settlement_date":"2024-01-02T00:00:00"}')
    const get_all_workers = async () => {
      await Promise.resolve()
      node.notice(settlement)
      return []
    }
    const node: ScriptedNode = await connect(new ScriptedNode([head], { get_all_workers }))
    expect(await ChainStore.fetchAllWorkers()).toEqual([])
  })

  test('an invalid entry does not affect the others of its notice', async () => {
    const node = await connect(new ScriptedNode([head, gold]))
    ChainStore.getObject(gold.id)
    await settle()
    node.notice(JSON.parse('null'), { ...gold, precision: 7 })
    expect(ChainStore.getObject(gold.id)).toMatchObject({ precision: 7 })
    expect(console.error).toHaveBeenCalledOnce()
  })

  test('an asset that was found by its symbol is read by id to subscribe to it', async () => {
    const node = await connect(new ScriptedNode([head, gold], { lookup_asset_symbols: () => [gold] }))
    ChainStore.getAsset('GOLD')
    await settle()
    expect(node.asked('get_objects')).toEqual([[[gold.id]]])
  })

  test('an account is requested again at once on a new connection', async () => {
    const get_full_accounts = () => {
      throw new ConnectionError('connection closed')
    }
    await connect(new ScriptedNode([head], { get_full_accounts }))
    ChainStore.getAccount('alice')
    await settle()
    setChainNode(new ScriptedNode([head, balance, order], accounts))
    ChainStore.getAccount('alice')
    await settle()
    expect(ChainStore.getAccount('alice')?.name).toBe('alice')
  })
})

describe('FetchChain', () => {
  test('returns a list for a list, with null for an object that does not exist', async () => {
    await connect(new ScriptedNode([head], accounts))
    const found = FetchChain('getAccount', ['alice', 'nobody'])
    await settle()
    expect(await found).toMatchObject([{ id: '1.2.5' }, null])
    expect(await FetchChain('getAccount', [])).toEqual([])
  })

  test('rejects after the timeout', async () => {
    const get_objects = vi
      .fn()
      .mockReturnValueOnce([head])
      .mockReturnValue(new Promise(() => {}))
    await connect(new ScriptedNode([], { get_objects }))
    const outcome = expect(FetchChain('getObject', '2.1.0')).rejects.toThrow(
      'getObject request timed out after 3000ms with object ids: ["2.1.0"]',
    )
    await vi.advanceTimersByTimeAsync(3000)
    await outcome
  })

  test('throws for an unknown getter', () => {
    const name: string = 'constructor'
    expect(() => Reflect.apply(FetchChain, undefined, [name, '1.2.5'])).toThrow(
      'ChainStore does not have method constructor',
    )
  })
})

import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LocalSocket } from '../../sandbox/chain/LocalSocket'
import { World } from '../../sandbox/world'

const [a, b, c] = ['ws://node/ws/1', 'ws://node/ws/2', 'ws://node/ws/3']

async function makeApp() {
  vi.resetModules()
  const world = new World('test')
  const { chain, disturbances, sockets } = world
  vi.stubGlobal('WebSocket', LocalSocket.to(chain, world))
  const status = vi.fn()
  const { chainNode } = await import('@chainlib/chain/ChainNode')
  const { Apis, ChainConfig, Manager } = await import('./index')
  Apis.setRpcConnectionStatusCallback(status)
  const statuses = () => status.mock.calls.flat()
  return { chain, disturbances, sockets, chainNode, Apis, ChainConfig, Manager, status, statuses }
}

type App = Awaited<ReturnType<typeof makeApp>>
let app: App

beforeEach(async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'info').mockImplementation(() => {})
  app = await makeApp()
})

afterEach(async () => {
  await app.Apis.close()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('logs in, reads the API ids and the chain id, and becomes the node of the library', async () => {
  const { Apis, ChainConfig, chain, chainNode, statuses } = app
  expect(Apis.instance().init_promise).toBeUndefined()
  expect(chainNode()).toBeUndefined()

  const instance = Apis.instance(a, true)
  expect(chainNode()).toBe(instance)
  const early = instance.db_api().exec('get_objects', [['1.3.0']])
  const connected = await instance.init_promise
  expect(connected?.[0]?.network_name).toBe('Main')
  expect(await early).toMatchObject([{ symbol: 'BTS' }])

  expect(chain.calls.recorded().map(({ method, params }) => [method, params])).toEqual([
    ['login', ['', '']],
    ['database', []],
    ['network_broadcast', []],
    ['history', []],
    ['get_chain_id', []],
    ['get_objects', [['1.3.0']]],
  ])
  expect(Apis.chainId()).toBe(chain.reportedId)
  expect(ChainConfig.address_prefix).toBe('BTS')
  expect(statuses()).toEqual(['open'])
})

test('answers, refusals and notices wait for the right chain, and none of a wrong one is handed on', async () => {
  const { Apis, chain } = app
  chain.calls.disturb({ method: 'get_chain_id', do: 'delay', ms: 100 })
  chain.calls.disturb({ method: 'get_all_workers', do: 'refuse' })
  const connect = async () => {
    const seen: unknown[] = []
    const node = Apis.instance(a, true)
    const db = node.db_api()
    const calls = [
      db.exec('set_subscribe_callback', [() => seen.push('notice'), true]),
      db.exec('get_objects', [['1.3.0']]),
      db.exec('get_all_workers', []),
      node.network_api().exec('broadcast_transaction', [{}]),
    ]
    for (const call of calls) call.catch(error => error.message).then(end => seen.push(end))
    node.init_promise?.catch(() => undefined)
    await vi.advanceTimersByTimeAsync(99)
    chain.change(objects =>
      objects.put('1.3', { ...objects.need('1.3', '1.3.0'), issuer: `1.2.${chain.calls.recorded().length}` }),
    )
    await vi.advanceTimersByTimeAsync(0)
    expect(chain.calls.recorded().at(-1)?.method).toBe('get_all_workers')
    expect(seen).toEqual([])
    await vi.advanceTimersByTimeAsync(1)
    return seen
  }
  Apis.setChainCheck(() => false)
  const closed = 'connection closed'
  expect(await connect()).toEqual([closed, closed, closed, 'websocket state error:3'])
  Apis.setChainCheck(() => true)
  expect(await connect()).toEqual(
    expect.arrayContaining([null, [expect.objectContaining({ symbol: 'BTS' })], 'refused on request', 'notice']),
  )
  expect(chain.calls.recorded('broadcast_transaction')).toHaveLength(1)
})

test('a node that wants to answer the login first is asked for its APIs again', async () => {
  const { Apis, chain } = app
  chain.calls.disturb({ method: 'login', do: 'delay', ms: 100 })
  chain.calls.disturb({ method: 'database', do: 'refuse', times: 1 })
  chain.calls.disturb({ method: 'history', do: 'answer', body: null, times: 1 })
  const connected = Apis.instance(a, true).init_promise
  await vi.advanceTimersByTimeAsync(100)
  await connected
  expect(Apis.chainId()).toBe(chain.reportedId)
  expect(await Apis.instance().history_api().exec('get_market_history_buckets', [])).toContain(3600)
})

test('a new connection closes the previous one and reports "reconnect"', async () => {
  const { Apis, chain, chainNode, sockets, statuses } = app
  const previous = Apis.instance(a, true)
  await previous.init_promise
  const notice = vi.fn()
  await previous.db_api().exec('set_subscribe_callback', [notice, true])
  chain.calls.disturb({ method: 'get_all_workers', do: 'hang' })
  const waiting = previous.db_api().exec('get_all_workers', [])
  await vi.waitFor(() => expect(chain.calls.recorded('get_all_workers')).toHaveLength(1))

  const next = Apis.instance(b, true)
  await expect(waiting).rejects.toThrow('connection closed')
  await next.init_promise
  expect(Apis.instance()).toBe(next)
  expect(chainNode()).toBe(next)
  expect(sockets.count().open).toEqual({ '/ws/2': 1 })
  chain.makeBlock()
  await next.db_api().exec('get_objects', [[]])
  expect(notice).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(statuses()).toEqual(['open', 'closed', 'open', 'reconnect']))
})

test('calls that were not sent reject with an UnsentError', async () => {
  const { Apis, chain } = app
  await expect(Apis.instance().db_api().exec('get_all_workers', [])).rejects.toThrow('websocket state error:3')

  chain.calls.disturb({ method: 'history', do: 'refuse', text: 'history: not here' })
  const refused = Apis.instance(a, true)
  const early = refused.network_api().exec('broadcast_transaction', [{}])
  await expect(refused.init_promise).rejects.toThrow('history: not here')
  await expect(early).rejects.toThrow('websocket state error:3')
  expect(chain.calls.recorded('broadcast_transaction')).toEqual([])
  expect(console.error).toHaveBeenCalledWith(a, 'Failed to initialize with error', 'history: not here')
})

test('reads the head block to keep an idle connection alive', async () => {
  const { Apis, chain, statuses } = app
  await Apis.instance(a, true).init_promise
  await vi.advanceTimersByTimeAsync(120_000)
  expect(chain.calls.recorded('get_objects').map(({ params }) => params)).toEqual(Array(4).fill([['2.1.0']]))
  expect(statuses()).toEqual(['open'])
})

test('a read fails if its answer is lost on a living connection, and a broadcast waits', async () => {
  const { Apis, chain, statuses } = app
  const node = Apis.instance(a, true)
  await node.init_promise
  const [failed, ended] = [vi.fn(), vi.fn()]
  for (const method of ['get_full_accounts', 'get_account_history', 'broadcast_transaction'])
    chain.calls.disturb({ method, do: 'hang' })
  node
    .db_api()
    .exec('get_full_accounts', [['harbor-7'], false])
    .catch(failed)
  node.history_api().exec('get_account_history', ['1.2.1124470', '1.11.0', 100, '1.11.0']).catch(failed)
  node.network_api().exec('broadcast_transaction', [{}]).then(ended, ended)
  await vi.advanceTimersByTimeAsync(120_000)
  expect(failed.mock.calls.map(([error]) => error.message)).toEqual(Array(2).fill('The node does not answer'))
  expect(ended).not.toHaveBeenCalled()
  expect(statuses()).toEqual(['open'])
})

test('a page that was loaded over https opens no unencrypted socket', async () => {
  const { Apis, sockets } = app
  vi.stubGlobal('location', new URL('https://app.example/'))
  expect(() => Apis.instance(a, true)).toThrow('Secure domains require wss connection')
  await expect(Apis.reset(a, true)).rejects.toThrow('Secure domains require wss connection')
  expect(sockets.count().attempts).toEqual({})
})

test('reset and close close the connection', async () => {
  const { Apis, chainNode, sockets } = app
  const first = await Apis.reset(a, true)
  await first.init_promise
  const second = await Apis.reset(b, true)
  expect(second).not.toBe(first)
  await second.init_promise
  await Apis.close()
  expect(chainNode()).toBeUndefined()
  expect(Apis.instance().init_promise).toBeUndefined()
  await vi.waitFor(() => expect(sockets.count().open).toEqual({}))
})

test('the status callback may connect again', async () => {
  const { Apis, sockets, status } = app
  await Apis.instance(a, true).init_promise
  status.mockImplementationOnce(() => Apis.instance(b, true))
  const replaced = Apis.instance(a, true)
  await expect(replaced.init_promise).rejects.toThrow('connection closed')
  await Apis.instance().init_promise
  expect(Apis.instance().url).toBe(b)
  expect(sockets.count().open).toEqual({ '/ws/2': 1 })
})

test('tries the preferred node, then the others, and keeps the one that answers', async () => {
  const { Manager, disturbances, sockets } = app
  disturbances.add({ path: '/ws/1', do: 'refuse' })
  const manager = new Manager({ url: a, urls: [b, a, c] })
  expect(manager.urls).toEqual([b, c])
  await manager.connectWithFallback()
  expect(manager).toMatchObject({ url: b, urls: [b, c], isConnected: true })
  expect(sockets.count()).toMatchObject({ attempts: { '/ws/1': 1, '/ws/2': 1 }, mostWaiting: 1 })
  await Manager.close()
  expect(manager.isConnected).toBe(false)
})

test('tries the next node after a timeout if a node accepts the socket and never answers', async () => {
  const { Manager, chain, sockets } = app
  chain.calls.disturb({ method: 'login', do: 'hang', times: 1 })
  const manager = new Manager({ url: a, urls: [b] })
  const connected = manager.connectWithFallback()
  await vi.advanceTimersByTimeAsync(15_000)
  await connected
  expect(manager.url).toBe(b)
  await vi.advanceTimersByTimeAsync(15_000)
  expect(sockets.count()).toMatchObject({ open: { '/ws/2': 1 }, mostWaiting: 1 })
})

test('lists all addresses in the error if none has answered', async () => {
  const { Manager, disturbances } = app
  disturbances.add({ path: '/ws/*', do: 'refuse' })
  await expect(new Manager({ url: a, urls: [b, c] }).connectWithFallback()).rejects.toThrow(
    `Tried 3 connections, none of which worked: ["${b}","${c}","${a}"]`,
  )
  await expect(new Manager({ url: a, urls: [] }).connectWithFallback()).rejects.toThrow(
    `Tried 1 connections, none of which worked: ["${a}"]`,
  )
})

test('connects to the next node when the connection is lost, with one attempt at a time', async () => {
  const { Apis, Manager, disturbances, sockets, statuses } = app
  const manager = new Manager({ url: a, urls: [b, c], autoFallback: true })
  await manager.connectWithFallback()
  disturbances.add({ path: '/ws/1', do: 'refuse' })
  disturbances.add({ path: '/ws/2', do: 'hang' })
  sockets.cut()
  await vi.advanceTimersByTimeAsync(1000)
  const joined = manager.connectWithFallback()
  await vi.advanceTimersByTimeAsync(3000)
  await joined
  expect(Apis.instance().url).toBe(c)
  expect(sockets.count().attempts).toEqual({ '/ws/1': 2, '/ws/2': 1, '/ws/3': 1 })
  expect(sockets.count().open).toEqual({ '/ws/3': 1 })
  expect(statuses()).toEqual(['open', 'closed', 'error', 'closed', 'closed', 'open', 'reconnect'])
})

test('an attempt that fails late does not start a second fallback', async () => {
  const { Manager, chain, sockets } = app
  chain.calls.disturb({ method: 'get_chain_id', do: 'refuse', times: 1 })
  await new Manager({ url: a, urls: [b], autoFallback: true }).connectWithFallback()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(sockets.count().attempts).toEqual({ '/ws/1': 1, '/ws/2': 1 })
})

test.each<[string, (app: App) => unknown, object]>([
  ['closes', ({ Apis }) => Apis.close(), {}],
  ['connects elsewhere', ({ Apis }) => Apis.reset(c, true), { '/ws/3': 1 }],
  ['begins another fallback', ({ Manager }) => new Manager({ url: c, urls: [] }).connectWithFallback(), { '/ws/3': 1 }],
])('ends its fallback when the app %s', async (_, act, open) => {
  const { Manager, disturbances, sockets } = app
  disturbances.add({ path: '/ws/1', do: 'hang' })
  const outcome = expect(new Manager({ url: a, urls: [b], autoFallback: true }).connectWithFallback()).rejects.toThrow(
    'connection closed',
  )
  await act(app)
  await outcome
  await vi.advanceTimersByTimeAsync(10_000)
  expect(sockets.count().attempts).not.toHaveProperty('/ws/2')
  expect(sockets.count().open).toEqual(open)
})

test('does not reconnect after the app has closed the connection', async () => {
  const { Apis, Manager, sockets } = app
  await new Manager({ url: a, urls: [b], autoFallback: true }).connectWithFallback()
  await Apis.close()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(sockets.count()).toMatchObject({ attempts: { '/ws/1': 1 }, open: {} })
})

test('measures all nodes and removes those that fail', async () => {
  const { Manager, disturbances, sockets, statuses } = app
  disturbances.add({ path: '/ws/1', do: 'refuse' })
  disturbances.add({ path: '/ws/2', do: 'delay', ms: 120 })
  disturbances.add({ path: '/ws/3', do: 'delay', ms: 80 })
  const silent = 'ws://node/ws/4'
  disturbances.add({ path: '/ws/4', do: 'hang' })
  const manager = new Manager({ url: a, urls: [silent, b, c] })
  const check = manager.checkConnections()
  await vi.advanceTimersByTimeAsync(5000)
  expect(Object.entries(await check)).toEqual([
    [c, 80],
    [b, 120],
  ])
  expect(manager).toMatchObject({ url: b, urls: [b, c] })
  expect(console.info).toHaveBeenCalledWith('Checked 4 connections, 2 failed')
  expect(console.error).toHaveBeenCalledWith(
    'checkConnections',
    `Failed to connect to ${silent} Error: "Connection attempt timed out after 5s"`,
  )
  expect(sockets.count().open).toEqual({})
  expect(statuses()).toEqual([])
})

test('a node that opens and never answers does not delay the check', async () => {
  const { Manager, chain } = app
  chain.calls.disturb({ method: 'login', do: 'hang' })
  const manager = new Manager({ url: a, urls: [b] })
  const check = manager.checkConnections()
  await vi.advanceTimersByTimeAsync(5000)
  expect(await check).toEqual({})
  expect(manager).toMatchObject({ url: a, urls: [b] })
})

import { nodes } from '@core/config'
import { memoryStorage } from '@testing/memoryStorage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LocalSocket } from '../../../sandbox/chain/LocalSocket'
import { World } from '../../../sandbox/world'

const address = (place: number) => nodes[place - 1]?.url ?? ''
const measured = ['/ws/1', '/ws/2', '/ws/3', '/ws/4', '/ws/5', '/ws/6']

let records: Map<string, string>
let world: World
let stop = async () => {}

beforeEach(() => {
  vi.useFakeTimers()
  for (const level of ['error', 'warn', 'info'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  records = new Map()
  vi.stubGlobal('localStorage', memoryStorage(records))
  world = new World('test')
})

afterEach(async () => {
  await stop()
  world.end()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

/** Reloads the page: its storage stays, its socket and its state do not. */
async function loadPage() {
  await stop()
  vi.resetModules()
  const earlier = world.sockets.count().attempts
  vi.stubGlobal('WebSocket', LocalSocket.to(world.chain, world))
  const { willTransitionTo, reconnect, checkBlocks } = await import('./connection')
  const { BlockchainActions, BlockchainStore } = await import('./BlockchainStore')
  const { ChainStore } = await import('@chainlib/chain/cache/ChainStore')
  const { Apis } = await import('@chainlib-ws')
  const { SettingsActions } = await import('@domain/settings/SettingsActions')
  const { SettingsStore } = await import('@domain/settings/SettingsStore')
  const { NotificationActions } = await import('@ui/messages/NotificationActions')
  const notices: unknown[] = []
  NotificationActions.error.handlers.add(({ message }) => notices.push(message))
  stop = async () => {
    // Otherwise the app would reconnect.
    BlockchainActions.updatePhase('offline')
    await Apis.close()
  }
  return {
    willTransitionTo,
    reconnect,
    /** Lets time pass as the open app does. */
    async stayOpen(seconds: number) {
      for (let passed = 0; passed < seconds; passed += 6) {
        await vi.advanceTimersByTimeAsync(6000)
        await (BlockchainStore.getState().phase === 'offline' ? reconnect() : checkBlocks())
      }
    },
    ChainStore,
    SettingsActions,
    notices,
    phase: () => BlockchainStore.getState().phase,
    nodeName: (url: string) => SettingsStore.getState().defaults.apiServer.find(node => node.url === url)?.text ?? url,
    settings: () => SettingsStore.getState().settings,
    attempts: () =>
      Object.entries(world.sockets.count().attempts).flatMap(([path, count]) =>
        Array<string>(count - (earlier[path] ?? 0)).fill(path),
      ),
  }
}

/** Stores latencies, as on a phone that has measured its nodes. */
const measure = () =>
  records.set('_vantrix_wallet__apiLatencies', JSON.stringify({ [address(1)]: 50, [address(2)]: 60 }))

async function startApp() {
  const page = await loadPage()
  const start = page.willTransitionTo()
  await vi.advanceTimersByTimeAsync(5000)
  await start
  return page
}

test('the first start measures all listed nodes and takes the fastest; only the fifth measures again', async () => {
  for (const path of measured) world.disturbances.add({ path, do: 'delay', ms: path === '/ws/4' ? 50 : 200 })
  const first = await startApp()
  expect(first.phase()).toBe('ready')
  expect(first.attempts().sort()).toEqual([...measured, '/ws/4'].sort())
  expect(first.settings()).toMatchObject({ apiServer: address(4), activeNode: address(4) })

  world.disturbances.add({ path: '/ws/2', do: 'delay', ms: 10 })
  first.SettingsActions.changeSetting({ setting: 'apiServer', value: address(7) })
  for (const _ of [2, 3, 4]) expect((await startApp()).attempts()).toEqual(['/ws/7'])
  const fifth = await startApp()
  expect(fifth.attempts()).toHaveLength(8)
  expect(fifth.settings().apiServer).toBe(address(2))
  expect((await startApp()).attempts()).toEqual(['/ws/2'])
})

test('a node that the user picks during a search is used by the next start, even if that measures the nodes', async () => {
  for (const path of measured) world.disturbances.add({ path, do: 'delay', ms: 200 })
  const first = await loadPage()
  const start = first.willTransitionTo()
  // The nodes are measured, and the first one is opening.
  await vi.advanceTimersByTimeAsync(300)
  first.SettingsActions.changeSetting({ setting: 'apiServer', value: address(4) })
  await vi.advanceTimersByTimeAsync(5000)
  await start
  expect(first.settings().apiServer).toBe(address(4))
  expect(first.settings().activeNode).not.toBe(address(4))
  records.delete('_vantrix_wallet__apiLatencies')
  expect((await startApp()).settings()).toMatchObject({ apiServer: address(4), activeNode: address(4) })
  expect((await startApp()).attempts()).toEqual(['/ws/4'])
})

test('a lost socket is replaced at once: by the same node, or by the next when that one is gone', async () => {
  const page = await startApp()
  const { activeNode = '' } = page.settings()
  world.sockets.cut()
  await vi.advanceTimersByTimeAsync(100)
  expect(page.settings().activeNode).toBe(activeNode)
  await vi.advanceTimersByTimeAsync(6000)

  world.disturbances.add({ path: new URL(activeNode).pathname, do: 'refuse' })
  world.sockets.cut()
  await vi.advanceTimersByTimeAsync(100)
  expect(page.settings().activeNode).not.toBe(activeNode)
  expect(page.settings().apiServer).toBe(page.settings().activeNode)
  expect(page.ChainStore.subscribed).toBe(true)
  expect(page.phase()).toBe('ready')
  expect(page.notices).toEqual([])
})

test('a node that drops every connection is not asked without pause', async () => {
  const page = await startApp()
  world.sockets.cut()
  await vi.advanceTimersByTimeAsync(100)
  expect(page.phase()).toBe('ready')
  world.sockets.cut()
  const before = page.attempts().length
  await vi.advanceTimersByTimeAsync(5000)
  expect(page.phase()).toBe('offline')
  expect(page.attempts()).toHaveLength(before)
  await page.reconnect()
  expect(page.phase()).toBe('ready')
})

test.each(['history', 'get_chain_id', 'set_subscribe_callback'])(
  'a socket that is lost at the answer to "%s" gives way to the next node',
  async method => {
    world.chain.calls.disturb({ method, do: 'cut', times: 2 })
    const page = await startApp()
    expect(page.phase()).toBe('ready')
    expect(page.ChainStore.subscribed).toBe(true)
    const attempts = page.attempts()
    expect(measured.filter(path => attempts.filter(attempt => attempt === path).length === 2)).toHaveLength(3)
  },
)

test('a preferred node that opens its socket and is silent costs 4 s', async () => {
  measure()
  world.chain.calls.disturb({ method: 'login', address: '/ws/1', do: 'hang' })
  const page = await loadPage()
  const start = page.willTransitionTo()
  await vi.advanceTimersByTimeAsync(4100)
  await start
  expect(page.phase()).toBe('ready')
  expect(page.settings().activeNode).toBe(address(2))
})

test.each([1400, 2000])(
  'with %i ms for each answer a start waits for two, and a new connection for three',
  async ms => {
    measure()
    world.chain.calls.disturb({ method: '*', do: 'delay', ms })
    const page = await loadPage()
    page.willTransitionTo()
    for (const answers of [2, 3]) {
      if (answers === 3) world.sockets.cut()
      await vi.advanceTimersByTimeAsync(answers * ms - 100)
      expect(page.phase()).toBe('connecting')
      await vi.advanceTimersByTimeAsync(200)
      expect(page.phase()).toBe('ready')
    }
    expect(page.attempts()).toEqual(['/ws/1', '/ws/1'])
  },
)

test('sockets that open late get more time once no node has answered', async () => {
  measure()
  world.disturbances.add({ path: '/ws/*', do: 'delay', ms: 6000 })
  const page = await loadPage()
  page.willTransitionTo()
  await vi.advanceTimersByTimeAsync(measured.length * 4000 + 100)
  expect(page.phase()).toBe('offline')
  page.reconnect()
  await vi.advanceTimersByTimeAsync(6100)
  expect(page.phase()).toBe('ready')
})

test('a first start tries each node alone after the sockets to all of them have timed out together', async () => {
  // As in a browser, which opens no other socket to an IP address while it waits for a slow node there.
  world.disturbances.add({ path: '/ws/*', do: 'hang', times: measured.length })
  const page = await startApp()
  expect(page.phase()).toBe('ready')
  expect(page.attempts()).toHaveLength(measured.length + 1)
})

test('a node that keeps back an answer gives way to the next, and a silent one delays no start', async () => {
  world.disturbances.add({ path: '/ws/3', do: 'hang' })
  const page = await loadPage()
  const start = page.willTransitionTo()
  await vi.advanceTimersByTimeAsync(1000)
  await start
  expect(page.phase()).toBe('ready')

  const { activeNode } = page.settings()
  world.chain.calls.disturb({ method: 'set_subscribe_callback', do: 'hang', times: 1 })
  const again = page.reconnect()
  await vi.advanceTimersByTimeAsync(5000)
  await again
  expect(page.phase()).toBe('ready')
  expect(page.ChainStore.subscribed).toBe(true)
  expect(page.settings().activeNode).not.toBe(activeNode)
})

test('a node of another chain counts as failed, unless the user has picked it', async () => {
  measure()
  const foreign = { method: 'get_chain_id', address: '/ws/1', do: 'answer', body: 'f'.repeat(64) } as const
  world.chain.calls.disturb(foreign)
  const lastChain = () => JSON.parse(records.get('_vantrix_wallet__lastChain') ?? 'null')
  const first = await startApp()
  expect(first.settings().activeNode).toBe(address(2))
  expect(lastChain()).toBe(world.chain.reportedId)
  expect(JSON.parse(records.get('_vantrix_wallet__apiLatencies') ?? '')).toEqual({ [address(2)]: 60 })

  // The last node has moved to the other chain.
  records.set('_vantrix_wallet__settings_v3', JSON.stringify({ apiServer: address(1), activeNode: address(1) }))
  const later = await startApp()
  expect(later.settings().activeNode).toBe(address(2))
  expect(lastChain()).toBe(world.chain.reportedId)

  later.SettingsActions.changeSetting({ setting: 'apiServer', value: address(1) })
  expect((await startApp()).settings().activeNode).toBe(address(1))
  expect(lastChain()).toBe(foreign.body)
})

test('a node with a head block far ahead is used only if all are like that, the least wrong one first', async () => {
  measure()
  const hour = 3_600_000
  world.chain.misdate('/ws/1', 20 * hour)
  const page = await startApp()
  expect(page.phase()).toBe('ready')
  expect(page.settings().activeNode).toBe(address(2))

  // The phone's clock is two hours slow.
  for (const path of measured.slice(1)) world.chain.misdate(path, 2 * hour)
  page.SettingsActions.changeSetting({ setting: 'apiServer', value: address(1) })
  await page.reconnect()
  expect(page.phase()).toBe('ready')
  expect(page.settings().activeNode).toBe(address(2))
  const before = page.attempts().length
  await page.reconnect()
  expect(page.phase()).toBe('ready')
  // The wrong one, and two that agree.
  expect(page.attempts()).toHaveLength(before + 3)

  // The user sets the clock, and one node goes on naming the time that was ahead.
  const { activeNode = '' } = page.settings()
  for (const path of measured) world.chain.misdate(path, path === new URL(activeNode).pathname ? 2 * hour : 0)
  await page.reconnect()
  expect(page.phase()).toBe('ready')
  expect(page.settings().activeNode).not.toBe(activeNode)
})

test('without any node the app starts, tells it once, and comes alive when a node returns', async () => {
  world.disturbances.add({ path: '/ws/*', do: 'refuse' })
  const page = await startApp()
  expect(page.phase()).toBe('offline')
  expect(page.notices).toEqual([])
  for (const _ of [1, 2]) await page.reconnect()
  expect(page.phase()).toBe('offline')
  expect(page.notices).toEqual([expect.stringContaining(page.nodeName(address(1)))])

  world.disturbances.lift()
  await page.reconnect()
  expect(page.phase()).toBe('ready')

  world.disturbances.add({ path: '/ws/*', do: 'refuse' })
  world.sockets.cut()
  await vi.waitFor(() => expect(page.phase()).toBe('offline'))
  await page.reconnect()
  expect(page.notices).toHaveLength(2)
})

test('a call during the search for a node joins that search', async () => {
  const page = await startApp()
  const before = page.attempts().length
  world.disturbances.add({ path: '/ws/*', do: 'delay', ms: 1000 })
  const all = Promise.all([page.reconnect(), page.reconnect(), page.willTransitionTo()])
  await vi.advanceTimersByTimeAsync(1000)
  await all
  await page.willTransitionTo()
  expect(page.phase()).toBe('ready')
  expect(page.attempts()).toHaveLength(before + 1)
})

test('a head block that is too old is told apart; the next search prefers another node', async () => {
  world.chain.lagBehind(120_000)
  const page = await loadPage()
  const start = page.willTransitionTo()
  await vi.advanceTimersByTimeAsync(10_000)
  await start
  expect(page.phase()).toBe('stale')
  const { activeNode } = page.settings()
  const attempts = page.attempts()
  // Without notices, what the screen shows is read again.
  page.ChainStore.getObject('2.1.0')
  await page.stayOpen(60)
  const { time } = world.chain.objects.need('2.1', '2.1.0')
  await vi.waitFor(() => expect(page.ChainStore.getObject('2.1.0')).toMatchObject({ time }))
  expect(page.attempts()).toEqual(attempts)

  world.chain.lagBehind(0)
  await page.reconnect()
  expect(page.phase()).toBe('ready')
  expect(page.settings().activeNode).not.toBe(activeNode)
})

test('the only node is asked again although its head block was too old', async () => {
  world.disturbances.add({ path: '/ws/*', do: 'refuse' })
  world.disturbances.add({ path: '/ws/2', do: 'delay', ms: 0 })
  world.chain.lagBehind(120_000)
  const page = await loadPage()
  const phaseAfter = async (search: Promise<void>) => {
    await vi.advanceTimersByTimeAsync(10_000)
    await search
    return page.phase()
  }
  expect(await phaseAfter(page.willTransitionTo())).toBe('stale')
  for (const _ of [1, 2]) expect(await phaseAfter(page.reconnect())).toBe('stale')
  expect(page.notices).toEqual([expect.stringContaining('时间')])
  world.chain.lagBehind(0)
  expect(await phaseAfter(page.reconnect())).toBe('ready')
})

test('a node that has stopped gives way within a minute to the first that has newer blocks', async () => {
  measure()
  const page = await startApp()
  for (const path of ['/ws/1', '/ws/2']) world.chain.holdNode(path, true)
  await page.stayOpen(36)
  expect(page.settings().activeNode).toBe(address(3))
  await page.stayOpen(120)
  expect(page.attempts()).toEqual(['/ws/1', '/ws/2', '/ws/3'])
  expect(page.notices).toEqual([])
})

test('blocks that come late, and a node that sends no notices of them, change no node', async () => {
  measure()
  world.chain.calls.disturb({ method: 'set_subscribe_callback', do: 'answer', body: null, times: 1 })
  const page = await startApp()
  const shown = () => page.ChainStore.getObject('2.1.0')
  shown()
  await page.stayOpen(36)
  await vi.waitFor(() => expect(shown()).toMatchObject({ time: world.chain.objects.need('2.1', '2.1.0').time }))
  world.chain.holdBlocks(true)
  for (const _ of [1, 2, 3]) {
    await page.stayOpen(24)
    world.chain.makeBlock()
  }
  expect(page.attempts()).toEqual(['/ws/1'])
  expect(page.notices).toEqual([])
})

test('while the whole chain pauses, the app says so once, seldom looks for another node, and then goes on', async () => {
  measure()
  const page = await startApp()
  await page.stayOpen(12)
  world.chain.holdBlocks(true)
  await page.stayOpen(48)
  const paused = [expect.stringContaining('暂停')]
  expect(page.notices).toEqual(paused)
  await page.stayOpen(600)
  expect(page.notices).toEqual(paused)
  // The first node, and then all six and the best of them each time.
  expect(page.attempts()).toHaveLength(1 + 5 * 7)

  world.chain.holdBlocks(false)
  await page.stayOpen(12)
  expect(page.phase()).toBe('ready')
})

test('a failed step leaves out its part of the app, no more', async () => {
  vi.stubGlobal('localStorage', undefined)
  const page = await startApp()
  await page.reconnect()
  expect(page.phase()).toBe('ready')
})

test('the setting for the fastest node stays as it is', async () => {
  records.set('_vantrix_wallet__settings_v3', JSON.stringify({ apiServer: 'wss://fake.automatic-selection' }))
  const page = await startApp()
  expect(page.settings().apiServer).toBe('wss://fake.automatic-selection')
  expect(page.phase()).toBe('ready')
  expect((await startApp()).attempts()).toHaveLength(1)
})

import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ChainWebSocket } from './ChainWebSocket'

/** A socket whose far end is the test. */
class FakeSocket extends EventTarget {
  static latest: FakeSocket
  readyState = 0
  readonly sent: unknown[] = []

  constructor(url: string) {
    super()
    if (!URL.canParse(url)) throw new SyntaxError('malformed')
    FakeSocket.latest = this
  }

  send(text: string): void {
    this.sent.push(JSON.parse(text))
  }

  /** No close event follows, as on a phone without a network. */
  close(): void {
    this.readyState = 2
  }

  open(): void {
    this.readyState = 1
    this.dispatchEvent(new Event('open'))
  }

  receive(message: unknown): void {
    const data = typeof message === 'string' ? message : JSON.stringify(message)
    this.dispatchEvent(new MessageEvent('message', { data }))
  }

  fail(): void {
    this.readyState = 3
    this.dispatchEvent(new Event('error'))
    this.dispatchEvent(new Event('close'))
  }
}

const url = 'ws://node/ws'
const tick = 5000

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', FakeSocket)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

function openSocket(keepAlive?: () => void) {
  const status = vi.fn()
  const client = new ChainWebSocket(url, status, undefined, keepAlive)
  const node = FakeSocket.latest
  node.open()
  return { client, node, status }
}

test('logs in as soon as the socket is open', async () => {
  const client = new ChainWebSocket(url)
  const login = client.login('', '')
  await expect(client.call([1, 'database', []])).rejects.toThrow('websocket state error:0')
  const node = FakeSocket.latest
  node.open()
  await vi.waitFor(() => expect(node.sent).toEqual([{ method: 'call', params: [1, 'login', ['', '']], id: 1 }]))
  node.receive({ id: 1, result: true })
  expect(await login).toBe(true)
})

test('matches replies to calls by their ids, and rejects with the errors of the node', async () => {
  const { client, node } = openSocket()
  const first = client.call([2, 'get_objects', [['1.2.3']]])
  const second = client.call([2, 'get_objects', [['1.2.4']]])
  const third = client.call([2, 'get_weather', []])
  node.receive({ id: 3, error: { code: 7, message: 'no such method', data: { stack: [] } } })
  node.receive('no JSON')
  node.receive('null')
  node.receive({ method: 'notice' })
  node.receive({ id: 2, result: 'two', error: null })
  node.receive({ id: 2, result: 'again' })
  node.receive({ id: 1, result: 'one' })
  expect(await first).toBe('one')
  expect(await second).toBe('two')
  await expect(third).rejects.toMatchObject({
    name: 'NodeError',
    code: 7,
    message: 'no such method',
    data: { stack: [] },
  })
  expect(console.warn).toHaveBeenCalledWith('Warning: unknown websocket response: ', { id: 2, result: 'again' })
})

test('an unsubscribing call ends the older of two equal subscriptions when the node has replied', async () => {
  const { client, node } = openSocket()
  const heard = vi.fn()
  client.call([2, 'subscribe_to_market', [heard, '1.3.0', '1.3.1']])
  client.call([2, 'subscribe_to_market', [heard, '1.3.0', '1.3.2']])
  expect(() => client.call([2, 'unsubscribe_from_market', ['1.3.0', '1.3.1']])).toThrow(
    'First parameter of unsub must be the original callback',
  )
  const end = client.call([2, 'unsubscribe_from_market', [heard, '1.3.0', '1.3.1']])
  expect(node.sent).toEqual([
    { method: 'call', params: [2, 'subscribe_to_market', [1, '1.3.0', '1.3.1']], id: 1 },
    { method: 'call', params: [2, 'subscribe_to_market', [2, '1.3.0', '1.3.2']], id: 2 },
    { method: 'call', params: [2, 'unsubscribe_from_market', ['1.3.0', '1.3.1']], id: 4 },
  ])

  node.receive({ method: 'notice', params: [1, 'before the reply'] })
  node.receive({ id: 4, error: { message: 'refused' } })
  await expect(end).rejects.toThrow('refused')
  node.receive({ method: 'notice', params: [1, 'after it'] })
  node.receive({ method: 'notice', params: [2, ['a', 'b']] })
  expect(heard.mock.calls).toEqual([['before the reply'], [['a', 'b']]])
})

test('an error in the callback of a notice is logged', async () => {
  const { client, node } = openSocket()
  const subscribed = client.call([2, 'set_subscribe_callback', [() => breakDown(), false]])
  node.receive({ method: 'notice', params: [1, []] })
  node.receive({ id: 1, result: null })
  expect(await subscribed).toBeNull()
  expect(console.error).toHaveBeenCalledOnce()
})

function breakDown(): never {
  throw new Error('subscriber')
}

test('close rejects the waiting calls and ends all callbacks', async () => {
  const { client, node, status } = openSocket()
  const heard = vi.fn()
  const waiting = client.call([2, 'set_subscribe_callback', [heard, false]])
  await client.close()
  await expect(waiting).rejects.toThrow('connection closed')
  await expect(client.call([2, 'get_objects', [[]]])).rejects.toThrow('websocket state error:3')
  node.receive({ method: 'notice', params: [1, []] })
  node.fail()
  await client.close()
  expect(heard).not.toHaveBeenCalled()
  expect(status.mock.calls).toEqual([['open'], ['closed']])
  expect(vi.getTimerCount()).toBe(0)
})

test('calls keepAlive after 25 s without a call, and closes after 50 s without a message', () => {
  const keepAlive = vi.fn()
  const { client, node } = openSocket(keepAlive)
  vi.advanceTimersByTime(4 * tick)
  client.call([2, 'get_objects', [[]]]).catch(() => undefined)
  vi.advanceTimersByTime(4 * tick)
  expect(keepAlive).not.toHaveBeenCalled()
  node.receive({ id: 1, result: [] })
  vi.advanceTimersByTime(tick)
  expect(keepAlive).toHaveBeenCalledOnce()
  vi.advanceTimersByTime(8 * tick)
  expect(client.closed).toBe(false)
  vi.advanceTimersByTime(tick)
  expect(client.closed).toBe(true)
  expect(console.error).toHaveBeenCalledWith(`${url} connection is dead, terminating ws`)
})

test.each([
  ['does not open in time', 2500, () => vi.advanceTimersByTime(2500), 'Connection attempt timed out after 2.5s'],
  ['is refused', 4000, () => FakeSocket.latest.fail(), 'Connection failed'],
])('the login fails when the socket %s', async (_, timeout, happen, reason) => {
  const client = new ChainWebSocket(url, undefined, timeout)
  const login = client.login('', '')
  happen()
  await expect(login).rejects.toThrow(reason)
  expect(client.closed).toBe(true)
  expect(vi.getTimerCount()).toBe(0)
})

test('a socket with an invalid address is closed from the start', async () => {
  const status = vi.fn()
  const client = new ChainWebSocket('node', status)
  await expect(client.login('', '')).rejects.toThrow('Invalid url')
  await expect(client.call([1, 'database', []])).rejects.toThrow('websocket state error:3')
  await client.close()
  expect(status).not.toHaveBeenCalled()
})

import { createServer } from 'node:http'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import type { ControlName, ControlOptions, Outcome } from './controls.ts'
import type { SocketPeer } from './peers.ts'
import { SandboxServer } from './server.ts'
import { World } from './world.ts'

const echo: SocketPeer = {
  connect: (socket, address, query) => ({
    receive: text => socket.send([address, ...Object.values(query), text].join(' ')),
    closed: () => {},
  }),
}
class EchoWorld extends World {
  override readonly socketPeers = { '/ws': echo }
}

const sandbox = new SandboxServer(seed => new EchoWorld(seed))
const server = createServer((request, response) =>
  sandbox.handle(request, response, () => response.writeHead(404).end('The app')),
)
sandbox.attach(server)
let host = ''

beforeAll(async () => {
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  const address = server.address()
  if (typeof address === 'object') host = `127.0.0.1:${address?.port}`
})
afterAll(() => {
  server.closeAllConnections()
  return new Promise(resolve => server.close(resolve))
})

const language = '/gateway/api/language/default'

function visit(world: string) {
  const headers = { cookie: `other=1; world=${world}` }
  const get = (path: string) => fetch(`http://${host}${path}`, { headers })
  return {
    get,
    json: async (path: string): Promise<unknown> => (await get(path)).json(),
    connect: (address: string) => new WebSocket(`ws://${host}${address}`, { headers }),
    async control<Name extends ControlName>(
      name: Name,
      ...[options = {}]: ControlOptions<Name>
    ): Promise<Outcome<Name>> {
      const body = JSON.stringify(options)
      return (await fetch(`http://${host}/sandbox/${name}`, { method: 'POST', headers, body })).json()
    },
  }
}

function event(socket: WebSocket, name: string): Promise<unknown> {
  return new Promise(resolve => socket.once(name, value => resolve(value instanceof Buffer ? String(value) : value)))
}

test('passes other requests on', async () => {
  expect(await (await visit('guest').get('/index.html')).text()).toBe('The app')
})

test('serves coin pictures with their media type', async () => {
  const { get } = visit('pictures')
  const picture = await get('/static/btc.png')
  expect([picture.headers.get('content-type'), await picture.text()]).toEqual([
    'image/svg+xml',
    expect.stringMatching(/^<svg/),
  ])
  expect((await get('/static/none.png')).status).toBe(404)
})

test('photos are stored unchanged, posters are shown or saved', async () => {
  const { get } = visit('photos')
  const address = `http://${host}/gateway/file/uploadImage`
  const photo = Uint8Array.from({ length: 300 }, (_, at) => [0xff, 0xd8, 0xff][at] ?? at % 256)
  const form = new FormData()
  form.append('upload_preset', address)
  form.append('file', new Blob([photo], { type: 'image/jpeg' }), '.jpeg')
  const reply = await fetch(address, { method: 'POST', body: form, headers: { cookie: 'world=photos' } })
  const { data } = await reply.json()
  const stored = await get(new URL(data).pathname)
  expect(stored.headers.get('content-type')).toBe('image/jpeg')
  expect(new Uint8Array(await stored.arrayBuffer())).toEqual(photo)

  const disposition = async (download: number) => {
    const poster = await get(`/gateway/api/share/poster?btsAccount=harbor-7&download=${download}&style=2`)
    expect(await poster.text()).toMatch(/^<svg/)
    return poster.headers.get('content-disposition')
  }
  expect([await disposition(0), await disposition(1)]).toEqual([null, 'attachment; filename="zorb-tessel-2.svg"'])
})

test('a disturbance affects only its own world', async () => {
  const mine = visit('mine')
  await mine.control('endpoint.disturb', { path: '/language/default', do: 'answer', body: { code: '9' } })
  expect(await mine.json(language)).toEqual({ code: '9' })
  expect(await visit('yours').json(language)).toMatchObject({ code: '1' })
})

test('a disturbed endpoint refuses, cuts the connection or answers something else', async () => {
  const { control, get, json } = visit('wrong')
  await control('endpoint.disturb', { path: '/gateway/*', do: 'refuse', text: 'Come back later', times: 1 })
  expect(await json(language)).toMatchObject({ code: '0', msg: 'Come back later' })
  expect(await json(language)).toMatchObject({ code: '1' })
  await control('endpoint.disturb', { path: language, do: 'answer', status: 502, body: 'Bad gateway' })
  expect((await get(language)).status).toBe(502)
  await control('endpoint.disturb', { path: language, do: 'cut' })
  await expect(get(language)).rejects.toThrow()
  await control('endpoint.calm')
  expect(await json(language)).toMatchObject({ code: '1' })
})

test('delays follow the clock of the world, a request that hangs waits for the end of the disturbance', async () => {
  const { control, json } = visit('late')
  const answered = vi.fn()
  await control('endpoint.disturb', { path: language, do: 'delay', ms: 60_000 })
  const late = json(language).then(answered)
  await control('endpoint.disturb', { path: 'currentVersion', do: 'hang' })
  const held = json('/gateway/api/appVersion/currentVersion?deviceOS=01').then(answered)
  expect(answered).not.toHaveBeenCalled()
  // Putting the clock forward affects only requests that have arrived.
  const advance = async () => {
    await control('clock.advance', { ms: 60_000 })
    return answered.mock.calls.length
  }
  await expect.poll(advance).toBe(1)
  await late
  await control('endpoint.calm', { path: 'currentVersion' })
  await held
})

test('sockets reach their node, are counted and can be cut', async () => {
  const { control, connect } = visit('sockets')
  const socket = connect('/ws/2?as=guest')
  await event(socket, 'open')
  socket.send('hello')
  expect(await event(socket, 'message')).toBe('/ws/2 guest hello')
  expect(await control('sockets.count')).toMatchObject({ attempts: { '/ws/2': 1 }, open: { '/ws/2': 1 }, waiting: 0 })
  const closed = event(socket, 'close')
  await control('sockets.cut', { address: '/ws/2' })
  expect(await closed).toBe(1006)
  expect(await control('sockets.count')).toMatchObject({ open: {}, waiting: 0 })
})

test('a disturbed node keeps sockets waiting or refuses them', async () => {
  const { control, connect } = visit('refusing')
  await control('endpoint.disturb', { path: '/ws/*', do: 'hang' })
  const [first, second] = [connect('/ws/1'), connect('/ws/2')]
  const opened = event(second, 'open')
  await expect.poll(() => control('sockets.count')).toMatchObject({ waiting: 2 })
  const failed = event(first, 'error')
  first.close()
  await failed
  await expect.poll(() => control('sockets.count')).toMatchObject({ waiting: 1, mostWaiting: 2 })
  await control('endpoint.calm')
  await opened
  await control('endpoint.disturb', { path: '/ws/1', do: 'refuse' })
  expect(await event(connect('/ws/1'), 'error')).toMatchObject({ message: expect.stringContaining('503') })
  second.close()
})

test('a reset replaces the world', async () => {
  const { control, connect, json } = visit('again')
  await control('endpoint.disturb', { path: language, do: 'refuse' })
  const socket = connect('/ws/1')
  await event(socket, 'open')
  const closed = event(socket, 'close')
  await control('world.reset')
  await closed
  expect(await json(language)).toMatchObject({ code: '1' })
  expect(await control('sockets.count')).toMatchObject({ attempts: {} })
})

test('controls can be run from an address bar, with errors for wrong options', async () => {
  const { get, json } = visit('by-hand')
  const page = await get('/sandbox/?path=/api/language/default&do=answer&ms=&body={"code":"7"}')
  expect(await page.text()).toContain('/api/language/default')
  expect(await json(language)).toEqual({ code: '7' })
  await get('/sandbox/endpoint.calm')
  expect(await json(language)).toMatchObject({ code: '1' })
  for (const [address, reason] of [
    ['chain.explode', 'no control'],
    ['clock.advance', '"ms"'],
    ['clock.advance?ms=060000', '"ms"'],
    ['chain.lagBehind?ms=1h', '"ms"'],
    ['?path=x&do=explode', '"do" is'],
    ['?path=x&do=delay', '"ms"'],
    ['?path=x&do=answer&status=20', '"status"'],
  ] as const) {
    const response = await get(`/sandbox/${address}`)
    expect([response.status, await response.json()]).toEqual([400, expect.stringContaining(reason)])
  }
})

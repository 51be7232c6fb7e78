import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { memoryStorage } from '@testing/memoryStorage'
import { expect, onTestFinished, test, vi } from 'vitest'
import { requestJson, sendForm, serviceUrl } from './http'
import { textsLoaded } from './i18n/IntlStore'
import { storage } from './storage'

test.each([
  ['a constant path', serviceUrl('/gateway', '/api/fund/list'), '/gateway/api/fund/list'],
  [
    'a query without what is undefined',
    serviceUrl('https://a.example', '/api/list', { page: 0, name: 'a&b=ü', kind: undefined }),
    'https://a.example/api/list?page=0&name=a%26b%3D%C3%BC',
  ],
  [
    'outside segments',
    serviceUrl('/partner', ['/api/exchange/getAddress', 'a/../b?c#d', 'KVQ']),
    '/partner/api/exchange/getAddress/a%2F..%2Fb%3Fc%23d/KVQ',
  ],
])('the URL of %s', (_, made, expected) => expect(made).toBe(expected))

test.each(['.', '..'])('the segment "%s" is refused, because browsers resolve it', segment => {
  expect(() => serviceUrl('/partner', ['/api/exchange', segment])).toThrow(`“${segment}”`)
})

async function serve(answer: RequestListener): Promise<string> {
  const server = createServer(answer)
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  onTestFinished(() => {
    server.closeAllConnections()
    server.close()
  })
  const { port } = server.address() as AddressInfo
  return `http://127.0.0.1:${port}`
}

test('returns the body, whatever the status', async () => {
  const url = await serve((_, response) => response.writeHead(500).end('{"code":"0","msg":"busy"}'))
  expect(await requestJson(url)).toEqual({ code: '0', msg: 'busy' })
})

test('a body that is not JSON and a lost connection have different messages', async () => {
  const page = await serve((_, response) => response.end('<html>'))
  await expect(requestJson(page)).rejects.toThrow('服务器的答复无法识别')
  const cut = await serve(request => request.socket.destroy())
  await expect(requestJson(cut)).rejects.toThrow('无法连接到服务器')
})

test('a request that its caller aborts rejects with an AbortError', async () => {
  const url = await serve(() => {})
  const given = new AbortController()
  const request = requestJson(url, { signal: given.signal })
  given.abort()
  await expect(request).rejects.toHaveProperty('name', 'AbortError')
})

test('a timeout has the same message as an unreachable service', async () => {
  const url = await serve(() => {})
  await expect(requestJson(url, { signal: AbortSignal.timeout(20) })).rejects.toThrow('无法连接到服务器')
})

test('posts a form and returns the JSON reply, or throws with the error status', async () => {
  const form = new FormData()
  form.set('kind', 'passport')
  const url = await serve((request, response) => {
    const isForm = request.method === 'POST' && request.headers['content-type']?.startsWith('multipart/form-data')
    response.writeHead(isForm && request.url === '/up' ? 200 : 413).end('{"id":7}')
  })
  expect(await sendForm(`${url}/up`, form)).toEqual({ id: 7 })
  await expect(sendForm(`${url}/too-large`, form)).rejects.toThrow('413')
})

test("asks for texts in the chosen language, else in that of the screen, else in the browser's", async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  const url = await serve(({ headers }, response) => response.end(JSON.stringify(headers['accept-language'])))
  // What the platform sends by itself.
  expect(await requestJson(url)).toBe('*')
  textsLoaded({ code: 'ko', texts: new Map(), tables: 1 })
  expect(await requestJson(url)).toBe('ko-KR')
  storage.set('lang', 'en_US')
  expect(await requestJson(url)).toBe('en-US')
  expect(await sendForm(url, new FormData())).toBe('en-US')
})

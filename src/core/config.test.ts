import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  vi.resetModules()
})

test('without settings all addresses are on the origin of the page', async () => {
  vi.stubGlobal('location', { origin: 'https://wallet.example' })
  const { apiConfig, baseUrl, DravoGatewayAPIs, nodes } = await import('./config')
  expect([apiConfig.BASE, baseUrl, DravoGatewayAPIs.BASE]).toEqual([
    'https://wallet.example/gateway',
    'https://wallet.example/partner',
    'https://wallet.example/partner/v2',
  ])
  expect(nodes.map(({ url }) => url)).toEqual([1, 2, 3, 4, 5, 6, 7].map(place => `wss://wallet.example/ws/${place}`))
})

test('VITE_NODES sets the addresses of the nodes, and an empty entry removes its node', async () => {
  vi.stubEnv('VITE_NODES', 'wss://one.example, ,wss://three.example/ws')
  const { nodes } = await import('./config')
  expect(nodes.map(({ url, label }) => [label, url])).toEqual([
    ['Hongkong', 'wss://one.example'],
    ['Harbor', 'wss://three.example/ws'],
  ])
})

test('a build for real services has a test account and test assets only if it names them', async () => {
  vi.stubEnv('VITE_SERVICE_ROOT', 'https://maker.example/gateway')
  const { testAccount, testPrefix } = await import('./config')
  expect([testAccount.name, testPrefix]).toEqual(['', ''])
})

import 'fake-indexeddb/auto'
import { STORAGE_KEY } from '@core/storage'
import { memoryStorage } from '@testing/memoryStorage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LocalSocket } from '../../sandbox/chain/LocalSocket'
import { localFetch } from '../../sandbox/localFetch'
import { World } from '../../sandbox/world'

let world: World
beforeEach(() => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  world = new World('start')
  vi.stubGlobal('fetch', localFetch(world))
  vi.stubGlobal('WebSocket', LocalSocket.to(world.chain, world))
  vi.stubGlobal('navigator', { userAgent: '', languages: ['fr-FR', 'ko-KR'] })
})
afterEach(async () => {
  const { BlockchainActions } = await import('@domain/node/BlockchainStore')
  const { Apis } = await import('@chainlib-ws')
  // It would reconnect otherwise.
  BlockchainActions.updatePhase('offline')
  await Apis.close()
  world.end()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  vi.resetModules()
})

const odd = { id: 7, url: null, text: {}, leftCoin: null, Hot: null }

test.each<[string, unknown]>([
  ['no JSON', undefined],
  ['a text', 'a text'],
  ['a number', -7],
  ['a list', []],
  ['a list of nothing', [null]],
  ['a list of odd records', [odd]],
  ['a record', {}],
  ['odd fields', odd],
  ['lists of nothing', { Hot: [null], apiServer: [null], connection: [7], locale: [], unit: [], activeNode: [null] }],
  ['odd texts', { apiServer: 'not an address', activeNode: '', unit: '', locale: 'xx', walletLockTimeout: 'soon' }],
])('the app starts when every record in local storage is broken: %s', async (_, value) => {
  const written = new Map<string, string>()
  const getItem = (key: string) =>
    written.get(key) ?? (key.startsWith(STORAGE_KEY) ? String(JSON.stringify(value)) : null)
  vi.stubGlobal('localStorage', { ...memoryStorage(written), getItem })
  const { startUp } = await import('./startUp')
  await startUp()
  const { keepWalletOpen } = await import('@domain/node/openUserWallet')
  keepWalletOpen()
  const { BlockchainStore } = await import('@domain/node/BlockchainStore')
  const { SettingsStore } = await import('@domain/settings/SettingsStore')
  const { MarketsStore } = await import('@domain/market/MarketsStore')
  const { AccountStore } = await import('@domain/user/AccountStore')
  await vi.waitFor(() => expect(BlockchainStore.getState().phase).toBe('ready'))
  await vi.waitFor(() => expect(SettingsStore.getState().preferredBases).toContain('Hot'))
  const { WalletDb } = await import('@domain/wallet/WalletDb')
  await vi.waitFor(() => expect(WalletDb.getState().wallet).toBeNull())
  expect(SettingsStore.getState().defaults.apiServer.length).toBeGreaterThan(5)
  expect(MarketsStore.getState().bucketSize).toEqual(expect.any(Number))
  expect(AccountStore.getState().currentAccount).toBeUndefined()
})

test.each([
  ['of the phone', 'ko', {}],
  ['that the services named last', 'vn', { suggestedLocale: 'vn' }],
  ['that the user has chosen', 'id', { suggestedLocale: 'vn', settings_v3: { locale: 'id' } }],
] as const)('without an answer, the app shows itself after 300 ms in the language %s', async (_, code, records) => {
  const written = Object.entries(records).map(([name, value]) => [STORAGE_KEY + name, JSON.stringify(value)] as const)
  vi.stubGlobal('localStorage', memoryStorage(new Map(written)))
  world.disturbances.add({ path: '*', do: 'hang' })
  const { startUp } = await import('./startUp')
  const { IntlStore } = await import('@core/i18n/IntlStore')
  const { loadTexts } = await import('@core/i18n/tablesInUse')
  // Modules take real time to load.
  await loadTexts(code)
  vi.useFakeTimers()
  const shown = vi.fn()
  void startUp().then(shown)
  await vi.advanceTimersByTimeAsync(299)
  expect(shown).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(shown).toHaveBeenCalled()
  expect(IntlStore.getState().currentLocale).toBe(code)
  vi.useRealTimers()
})

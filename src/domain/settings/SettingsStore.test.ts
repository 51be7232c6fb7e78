import type { ChainAsset } from '@chainlib/chain/objects'
import { nodes } from '@core/config'
import { STORAGE_KEY } from '@core/storage'
import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'

let records: Map<string, string>

beforeEach(() => {
  records = new Map()
  vi.stubGlobal('localStorage', memoryStorage(records))
})

const read = (name: string) => JSON.parse(records.get(STORAGE_KEY + name) ?? 'null')

/** Starts the app on a phone that holds these records. */
async function start(stored: Readonly<Record<string, unknown>> = {}) {
  for (const [name, value] of Object.entries(stored)) records.set(STORAGE_KEY + name, JSON.stringify(value))
  vi.resetModules()
  const { SettingsStore } = await import('./SettingsStore')
  const { SettingsActions } = await import('./SettingsActions')
  const { marketOrientation } = await import('./markets')
  return { SettingsActions, marketOrientation, getState: SettingsStore.getState }
}

const listed = nodes.filter(({ text }) => text).map(({ url, text }) => ({ url, text }))

test('a fresh start has the defaults and stores none of them', async () => {
  const { SettingsActions, getState } = await start()
  expect(getState()).toMatchObject({
    settings: { apiServer: nodes[0]?.url, unit: 'ZORB.USDT' },
    defaults: { apiServer: listed },
    preferredBases: [],
  })
  SettingsActions.changeSetting({ setting: 'activeNode', value: 'wss://node' })
  SettingsActions.changeSetting({ setting: 'walletLockTimeout', value: 900 })
  expect(getState().settings).toEqual({
    apiServer: nodes[0]?.url,
    unit: 'ZORB.USDT',
    activeNode: 'wss://node',
    walletLockTimeout: 900,
  })
  expect(read('settings_v3')).toEqual({ activeNode: 'wss://node', walletLockTimeout: 900 })
  expect(read('lockTimeout')).toBe(900)
})

test('what was set survives a restart, and settings of other versions stay in the record', async () => {
  const { SettingsActions, getState } = await start({ settings_v3: { unit: 'BTS', locale: 'xx', disableChat: true } })
  expect(getState().settings.unit).toBe('BTS')
  expect(getState().settings.locale).toBeUndefined()
  SettingsActions.changeSetting({ setting: 'locale', value: 'ko' })
  SettingsActions.updateLatencies({ 'wss://node': 80 })
  SettingsActions.changeViewSetting({ period: 60 })
  SettingsActions.changeViewSetting({ line: 'ema' })
  const next = await start()
  expect(next.getState()).toMatchObject({
    settings: { unit: 'BTS', locale: 'ko' },
    apiLatencies: { 'wss://node': 80 },
    viewSettings: { period: 60, line: 'ema' },
  })
  expect(read('settings_v3')).toHaveProperty('disableChat', true)
})

test('a setting that cannot be stored does not change, and the call fails', async () => {
  const { SettingsActions, getState } = await start()
  const before = getState()
  vi.stubGlobal('localStorage', undefined)
  expect(() => SettingsActions.changeSetting({ setting: 'unit', value: 'BTS' })).toThrow()
  expect(getState()).toBe(before)
})

test.each([
  ['the built-in list and an own node', { apiServer: [...listed, 'wss://own'] }, [...listed, own('wss://own')]],
  [
    'a list that lacks the third node',
    { apiServer: listed.filter((_, index) => index !== 2) },
    [listed[2], ...listed.filter((_, index) => index !== 2)],
  ],
  [
    'own nodes in both places',
    { apiServer: [own('wss://a')], connection: ['wss://b', own('wss://a'), listed[0]] },
    [...listed, own('wss://a'), own('wss://b')],
  ],
])('the node list has each node once after %s was stored', async (_, defaults_v1, expected) => {
  const { getState } = await start({ defaults_v1 })
  expect(getState().defaults.apiServer).toEqual(expected)
})

function own(url: string) {
  return { url, text: url }
}

const market = (leftCoin: string, rightCoin: string) => ({
  leftCoin,
  rightCoin,
  status: '01',
  baseCoinLogo: '',
  quoteCoinLogo: '',
})

test('markets follow the list of the services as soon as it comes', async () => {
  const { SettingsActions, getState } = await start({ exchangeMarket: { Hot: [market('ZORB.BTC', 'ZORB.USDT')] } })
  expect(getState().preferredBases).toEqual(['Hot'])
  SettingsActions.updateMarkets({
    Hot: [market('ZORB.ETH', 'ZORB.USDT')],
    USDT: [market('ZORB.ETH', 'ZORB.USDT'), market('ZORB.ZTK', 'ZORB.USDT')],
  })
  expect(getState().preferredBases).toEqual(['Hot', 'USDT'])
  expect(Object.values(getState().starredMarkets)).toEqual([
    { id: 'ZORB.ETH_ZORB.USDT', tabs: 'USDT', quote: 'ZORB.ETH', base: 'ZORB.USDT' },
    { id: 'ZORB.ZTK_ZORB.USDT', tabs: 'USDT', quote: 'ZORB.ZTK', base: 'ZORB.USDT' },
  ])
})

const bitasset = { is_prediction_market: true }
test.each([
  ['the market list', { id: '1.3.0', symbol: 'BTS' }, { id: '1.3.5', symbol: 'CNY' }, 'CNY'],
  ['the market list, whatever the ids', { id: '1.3.9', symbol: 'EUR' }, { id: '1.3.4', symbol: 'OIL' }, 'EUR'],
  ['a prediction market', { id: '1.3.0', symbol: 'BTS' }, { id: '1.3.7', symbol: 'ICE', bitasset }, 'BTS'],
  ['the reference asset', { id: '1.3.4344', symbol: 'ZORB.USDT' }, { id: '1.3.121', symbol: 'USD' }, 'ZORB.USDT'],
  ['the market key', { id: '1.3.0', symbol: 'BTS' }, { id: '1.3.121', symbol: 'USD' }, 'BTS'],
])('%s decides what prices count in', async (_, one, other, base) => {
  const exchangeMarket = { Hot: [market('BTS', 'CNY'), market('OIL', 'EUR'), market('BTS', 'ICE')] }
  const { marketOrientation } = await start({ exchangeMarket })
  const [a, b] = [one as ChainAsset, other as ChainAsset]
  expect(marketOrientation(a, b).base.symbol).toBe(base)
  expect(marketOrientation(b, a)).toEqual(marketOrientation(a, b))
})

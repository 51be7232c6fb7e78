import { queryClient } from '@core/queryClient'
import { STORAGE_KEY } from '@core/storage'
import { QueryObserver } from '@tanstack/react-query'
import { memoryStorage } from '@testing/memoryStorage'
import { beforeEach, expect, test, vi } from 'vitest'
import { tradePairsQuery, ZorbDexMethod } from './ZorbDexMethod'

const { getExchangeMarket, getifTrade } = ZorbDexMethod
const records = new Map<string, string>()
const read = (name: string) => JSON.parse(records.get(STORAGE_KEY + name) ?? 'null')
const service = vi.fn<(url: string) => Promise<Response>>()
const reply = (code: unknown, data?: unknown) => service.mockResolvedValueOnce(Response.json({ code, msg: '', data }))
const list = { Hot: [{ leftCoin: 'OIL', rightCoin: 'EUR', status: '01', baseCoinLogo: '', quoteCoinLogo: '' }] }

beforeEach(() => {
  records.clear()
  vi.stubGlobal('fetch', service)
  vi.stubGlobal('localStorage', memoryStorage(records))
})

test('a market list is kept with its time; when nothing is newer, the kept one counts', async () => {
  reply('1', { market: list, lastUpdateTime: '20190101000000' })
  expect(await getExchangeMarket()).toEqual(list)
  expect(service).toHaveBeenLastCalledWith(
    expect.stringMatching(/\?appVersion=1\.1\.1&lastUpdateTime=$/),
    expect.anything(),
  )
  expect(read('exchangeMarket')).toEqual(list)

  reply('1', { market: {}, lastUpdateTime: '20190202000000' })
  expect(await getExchangeMarket(read('lastTime'))).toEqual(list)
  expect(service).toHaveBeenLastCalledWith(expect.stringMatching(/lastUpdateTime=20190101000000$/), expect.anything())
  expect(read('lastTime')).toBe('20190202000000')
})

test('a list that cannot be read changes nothing', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (const market of [null, { Hot: null }, { Hot: [null] }]) {
    reply('1', { market, lastUpdateTime: '20190101000000' })
    await expect(getExchangeMarket()).rejects.toThrow('无法识别')
  }
  expect(records.size).toBe(0)
})

test('a refusal brings the built-in markets; no reply changes nothing', async () => {
  reply('0')
  const markets = await getExchangeMarket()
  expect(Object.entries(markets).map(([tab, entries]) => [tab, entries.length])).toEqual([
    ['Hot', 5],
    ['USDT', 4],
  ])
  expect(read('lastTime')).toBe('20181220151037')
  service.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await expect(getExchangeMarket()).rejects.toThrow()
  expect(read('exchangeMarket')).toEqual(markets)
})

test('trade pairs are kept, and show until others arrive', async () => {
  const terms = { openRecharge: 1, openWithdraw: 0, gateFeeType: 1 }
  const pairs = [
    { coinType: 'bts', tradePairId: 11, rechargeMinAmount: '0.10', withdrawMinAmount: '5', gateFee: '0.002', ...terms },
    {
      coinType: 'zorb.btc',
      tradePairId: 13,
      rechargeMinAmount: null,
      withdrawMinAmount: null,
      gateFee: null,
      ...terms,
    },
  ]
  reply('0')
  await expect(getifTrade()).rejects.toThrow('拒绝')
  const btc = { coinType: 'zorb.btc', tradePairId: 13, gatewayAccount: null, withdrawMinAmount: '', gateFee: '0,5' }
  reply(1, [{ ...pairs[0], withdrawMinAmount: 5 }, { ...btc, ...terms }, { coinType: 'zorb.eth' }])
  expect(await getifTrade()).toEqual(pairs)
  expect(service).toHaveBeenLastCalledWith(expect.stringMatching(/\?btsAccount=&token=token$/), expect.anything())
  reply('2', [])
  await expect(getifTrade()).rejects.toThrow('拒绝')

  const screen = new QueryObserver(queryClient, tradePairsQuery)
  expect(screen.getCurrentResult().data).toEqual(pairs)
  reply('1', pairs.slice(1))
  // Its first subscriber sends the request.
  const unsubscribe = screen.subscribe(() => {})
  await vi.waitFor(() => expect(screen.getCurrentResult().data).toEqual(pairs.slice(1)))
  unsubscribe()
})

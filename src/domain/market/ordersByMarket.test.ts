import { expect, test } from 'vitest'
import { ordersByMarket } from './ordersByMarket'

const order = (id: string, quote: string, base: string) => ({ order: { id }, quote: { id: quote }, base: { id: base } })

test('markets follow their oldest order, and orders keep their sequence', () => {
  const [btcLow, ztk, btcHigh] = [
    order('1.7.30', 'BTC', 'USDT'),
    order('1.7.9', 'ZTK', 'USDT'),
    order('1.7.10', 'BTC', 'USDT'),
  ]
  expect([...ordersByMarket([btcLow, ztk, btcHigh])]).toEqual([
    ['ZTK/USDT', [ztk]],
    ['BTC/USDT', [btcLow, btcHigh]],
  ])
})

import { expect, test } from 'vitest'
import { WorldClock } from '../WorldClock.ts'
import { Chain } from './Chain.ts'
import { openLine } from './openLine.ts'

const harbor = '1.2.1124470'

function makeChain(): Chain {
  return new Chain({ clock: new WorldClock(), seed: 'test' })
}

test('hands out its APIs after the login, under numbers that hold for one socket', async () => {
  const chain = makeChain()
  const line = openLine(chain)
  await expect(line.call(1, 'database', [])).rejects.toThrow('database: log in first')
  await line.call(1, 'login', ['', ''])
  const database = await line.call(1, 'database', [])
  await expect(line.call(1, 'crypto', [])).rejects.toThrow('crypto')
  await expect(line.call(database, 'get_weather', [])).rejects.toThrow('get_weather')
  await expect(line.call(database, 'get_objects', ['1.3.0'])).rejects.toThrow('get_objects: argument 1')
  expect(await line.call(database, 'get_objects', [['1.3.0', '1.3.9', 'x']])).toMatchObject([
    { symbol: 'BTS' },
    null,
    null,
  ])

  const other = openLine(chain)
  await other.call(1, 'login', ['', ''])
  await expect(other.call(database, 'get_chain_id', [])).rejects.toThrow('get_chain_id')
})

test('reports changes of what was read after the subscription, new objects only with "all"', async () => {
  const chain = makeChain()
  const line = await openLine(chain).login()
  await line.database('get_objects', [['2.6.1124470']])
  await line.database('set_subscribe_callback', [7, false])
  await line.database('get_objects', [['1.3.0', '1.7.1']])

  const order = {
    id: '1.7.1',
    seller: harbor,
    for_sale: 1,
    sell_price: chain.objects.need('1.3', '1.3.0').options.core_exchange_rate,
    expiration: '',
  }
  chain.change(objects => {
    objects.put('1.3', { ...objects.need('1.3', '1.3.0'), precision: 4 })
    objects.put('2.6', { ...objects.need('2.6', '2.6.1124470'), total_ops: 9 })
    objects.put('1.7', order)
    objects.put('1.7', { ...order, id: '1.7.2' })
  })
  chain.change(objects => objects.remove('1.7.1'))
  expect(line.notices).toEqual([
    [7, [[order, expect.objectContaining({ id: '1.3.0', precision: 4 })]]],
    [7, [['1.7.1']]],
  ])

  await line.database('set_subscribe_callback', [8, true])
  chain.change(objects => objects.put('1.7', { ...order, id: '1.7.3' }))
  expect(line.notices.at(-1)).toEqual([8, [[{ ...order, id: '1.7.3' }]]])
})

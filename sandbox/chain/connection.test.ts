/*
 * Tests what a client sees of the node over its own connection: the login and API numbers, notices
 * of changed objects, and calls that are refused or answered late. Each test makes its own chain
 * and changes objects directly with chain.change, without transactions, while the test clients
 * collect the notices.
 */
import { expect, test } from 'vitest'
import { WorldClock } from '../WorldClock.ts'
import { Chain } from './Chain.ts'
import { TestClient } from './TestClient.ts'

const harbor = '1.2.1124470'

function makeChain(): Chain {
  return new Chain({ clock: new WorldClock(), seed: 'test' })
}

test('hands out its APIs after the login, with other numbers for each connection', async () => {
  const chain = makeChain()
  const client = new TestClient(chain)
  await expect(client.call(1, 'database', [])).rejects.toThrow('database: log in first')
  await client.call(1, 'login', ['', ''])
  const database = await client.call(1, 'database', [])
  await expect(client.call(1, 'crypto', [])).rejects.toThrow('crypto')
  await expect(client.call(database, 'get_weather', [])).rejects.toThrow('get_weather')
  await expect(client.call(database, 'get_objects', ['1.3.0'])).rejects.toThrow('get_objects: argument 1')
  // An id without an object and a text that is no id both give null at their place, so the answer
  // lines up with the request.
  expect(await client.call(database, 'get_objects', [['1.3.0', '1.3.9', 'x']])).toMatchObject([
    { symbol: 'BTS' },
    null,
    null,
  ])

  const other = new TestClient(chain)
  await other.call(1, 'login', ['', ''])
  // This client has logged in but has not asked for the database API, and the first client's
  // number means nothing on its connection.
  await expect(other.call(database, 'get_chain_id', [])).rejects.toThrow('get_chain_id')
})

test('reports changes of objects read after the subscription, new objects only with "all"', async () => {
  const chain = makeChain()
  const client = await new TestClient(chain).login()
  // Read before the subscription, so the later change of this object is not reported.
  await client.database('get_objects', [['2.6.1124470']])
  await client.database('set_subscribe_callback', [7, false])
  // 1.7.90001 does not exist yet; asking for it is enough to have its creation reported.
  await client.database('get_objects', [['1.3.0', '1.7.90001']])

  const order = {
    id: '1.7.90001',
    seller: harbor,
    for_sale: 1,
    sell_price: chain.objects.need('1.3', '1.3.0').options.core_exchange_rate,
    expiration: '',
  }
  // The changes of one call go out in one notice, new objects first. 1.7.90002 is left out, as
  // neither it nor its seller was asked for.
  chain.change(objects => {
    objects.put('1.3', { ...objects.need('1.3', '1.3.0'), precision: 4 })
    objects.put('2.6', { ...objects.need('2.6', '2.6.1124470'), total_ops: 9 })
    objects.put('1.7', order)
    objects.put('1.7', { ...order, id: '1.7.90002' })
  })
  // A removed object is reported by its id alone.
  chain.change(objects => objects.remove('1.7.90001'))
  expect(client.notices).toEqual([
    [7, [[order, expect.objectContaining({ id: '1.3.0', precision: 4 })]]],
    [7, [['1.7.90001']]],
  ])

  await client.database('set_subscribe_callback', [8, true])
  chain.change(objects => objects.put('1.7', { ...order, id: '1.7.90003' }))
  expect(client.notices.at(-1)).toEqual([8, [[{ ...order, id: '1.7.90003' }]]])
})

test('reports the balances of a watched account, also in a new asset', async () => {
  const chain = makeChain()
  const client = await new TestClient(chain).login()
  await client.database('set_subscribe_callback', [7, true])
  await client.database('get_full_accounts', [['harbor-7'], true])
  for (const balance of [5, 8]) {
    // The first round adds the object, the second changes it. The true above covers only new
    // objects, so the 8 arrives because the object became watched through its owner.
    chain.change(objects => objects.put('2.5', { id: '2.5.900', owner: harbor, asset_type: '1.3.4362', balance }))
  }
  expect(client.notices).toMatchObject([
    [7, [[{ balance: 5 }]]],
    [7, [[{ balance: 8 }]]],
  ])
})

test('a call can be refused, or run and answered late, also for one argument only', async () => {
  const chain = makeChain()
  const client = await new TestClient(chain).login()
  chain.calls.disturb({ method: 'get_full_accounts', argument: 'harbor-7', do: 'refuse', text: 'not today' })
  await expect(client.database('get_full_accounts', [['harbor-7'], false])).rejects.toThrow('not today')
  expect(await client.database('get_full_accounts', [['marble-21'], false])).toHaveLength(1)

  chain.calls.disturb({ method: 'set_subscribe_callback', do: 'hang' })
  const answers: unknown[] = []
  const late = client.database('set_subscribe_callback', [7, true]).then(answer => answers.push(answer))
  expect(await client.database('get_full_accounts', [['marble-21'], true])).toHaveLength(1)
  chain.change(objects => objects.put('2.5', { id: '2.5.900', owner: harbor, asset_type: '1.3.4362', balance: 5 }))
  // The subscription already works although its call is still unanswered.
  expect(client.notices).toHaveLength(1)
  expect(answers).toEqual([])
  chain.calls.calm({ method: 'set_subscribe_callback' })
  await late
  expect(chain.calls.recorded('set_subscribe_callback')).toEqual([
    { address: '/ws/1', method: 'set_subscribe_callback', params: [7, true] },
  ])
})

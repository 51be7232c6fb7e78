import * as v from 'valibot'
import { beforeEach, expect, test, vi } from 'vitest'
import { checked, listOf, numeric, recordOf, type Schema, textual } from './schema'

const warn = vi.spyOn(console, 'warn')
beforeEach(() => {
  warn.mockReset().mockImplementation(() => {})
})

const coins = listOf(v.object({ symbol: v.string(), fee: v.nullish(numeric, 0) }))

test.each<[string, Schema<unknown>, unknown, unknown]>([
  [
    'a list loses its odd entries',
    coins,
    [{ symbol: 'BTC', fee: '0.5' }, null, { symbol: 7 }, { symbol: 'ETH' }],
    [
      { symbol: 'BTC', fee: 0.5 },
      { symbol: 'ETH', fee: 0 },
    ],
  ],
  ['an empty list is a list', coins, [], []],
  [
    'a record loses its odd values',
    recordOf(coins),
    { Hot: null, USDT: [{ symbol: 'BTC' }] },
    { USDT: [{ symbol: 'BTC', fee: 0 }] },
  ],
  ['numbers and texts', v.tuple([textual, numeric]), [8613812346027, '12.5'], ['8613812346027', 12.5]],
  ['small and large numbers', v.tuple([textual, textual]), [4.2e-7, 1e21], ['0.00000042', `1${'0'.repeat(21)}`]],
])('%s', (_, schema, value, output) => expect(checked(schema, value, 'test')).toEqual(output))

test.each<[string, Schema<unknown>, unknown]>([
  ['a record in place of a list', coins, {}],
  ['no list', coins, undefined],
  ['a list without one good entry', coins, [null, { symbol: 7 }]],
  ['a record without one good value', recordOf(coins), { Hot: null }],
  ['no number', numeric, 'soon'],
])('%s is refused', (_, schema, value) => {
  expect(() => checked(schema, value, 'test')).toThrow('无法识别')
})

test('the log names the invalid field, but not its value', () => {
  expect(() => checked(v.object({ pin: v.number() }), { pin: 'secret 1234' }, '/api/card')).toThrow()
  expect(warn.mock.calls).toEqual([['/api/card: expected number at "pin"']])
})

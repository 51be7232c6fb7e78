import * as v from 'valibot'
import { beforeEach, expect, test, vi } from 'vitest'
import { amount, checked, decimal, listOf, numeric, orNull, recordOf, type Schema, textual } from './schema'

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
  ['a missing list is empty', v.object({ coins, others: coins }), { coins: null }, { coins: [], others: [] }],
  [
    'a record loses its odd values',
    recordOf(coins),
    { Hot: 'none', USDT: [{ symbol: 'BTC' }] },
    { USDT: [{ symbol: 'BTC', fee: 0 }] },
  ],
  ['numbers and texts', v.tuple([textual, numeric]), [8613812346027, '12.5'], ['8613812346027', 12.5]],
  ['small and large numbers', v.tuple([textual, textual]), [4.2e-7, 1e21], ['0.00000042', `1${'0'.repeat(21)}`]],
])('%s', (_, schema, value, output) => expect(checked(schema, value, 'test')).toEqual(output))

test.each<[string, Schema<unknown>, unknown]>([
  ['a record in place of a list', coins, {}],
  ['a missing list that the caller needs', v.nonNullish(coins), null],
  ['a list without one good entry', coins, [null, { symbol: 7 }]],
  ['a record without one good value', recordOf(coins), { Hot: 'none' }],
  ['no number', numeric, 'soon'],
])('%s is refused', (_, schema, value) => {
  expect(() => checked(schema, value, 'test')).toThrow('无法识别')
})

test.each<[value: unknown, amount: number | null, decimal: string | null]>([
  ['12.50', 12.5, '12.50'],
  [0.1, 0.1, '0.1'],
  [' .5 ', 0.5, '.5'],
  [1e-7, 1e-7, '0.0000001'],
  ['1E-7', 1e-7, '0.0000001'],
  ['-3', -3, '-3'],
  ['', 0, null],
  [null, 0, null],
  [undefined, 0, null],
  ['0,5', null, null],
  ['1,000', null, null],
  ['10 RMC', null, null],
  ['Infinity', null, null],
  ['1e999999999', null, null],
  [{}, null, null],
])('%j is an amount of %j, and the decimal %j', (value, number, text) => {
  const record = v.object({ amount, decimal: orNull(decimal) })
  expect(checked(record, { amount: value, decimal: value }, 'test')).toEqual({ amount: number, decimal: text })
  expect(checked(record, value === undefined ? {} : { amount: value, decimal: value }, 'test').amount).toBe(number)
})

test('the log names the invalid field, but not its value', () => {
  expect(() => checked(v.object({ pin: v.number() }), { pin: 'secret 1234' }, '/api/card')).toThrow()
  expect(warn.mock.calls).toEqual([['/api/card: expected number at "pin"']])
})

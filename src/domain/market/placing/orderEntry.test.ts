import type { ChainAsset } from '@chainlib/chain/objects'
import { toChainAmount } from '@domain/money/decimal'
import fc from 'fast-check'
import { describe, expect, test } from 'vitest'
import { emptyEntry, enterOrder, type OrderEntryState, type Side, spendAll, toOrderEntryForm } from './orderEntry'

const pairOf = (quotePrecision: number, basePrecision: number) => ({
  quote: { id: '1.3.9', precision: quotePrecision } as ChainAsset,
  base: { id: '1.3.4', precision: basePrecision } as ChainAsset,
})
const cents = pairOf(2, 2)

type Edit = readonly [field: 'priceText' | 'amountText' | 'turnoverText', text: string]
const enter = (edits: readonly Edit[], side: Side = 'buy', pair = cents) =>
  edits.reduce((entry, [field, text]) => enterOrder(entry, field, text, side, pair), emptyEntry)
const texts = ({ priceText, amountText, turnoverText }: OrderEntryState) => [priceText, amountText, turnoverText]
const orderOf = (entry: OrderEntryState, side: Side = 'buy', pair = cents) => {
  const { amount, turnover } = toOrderEntryForm(entry, side, pair)
  return [amount.amount, turnover.amount]
}

describe('an edit', () => {
  const price: Edit = ['priceText', '0.5']
  test.each<[string, Edit[], string[], number[]]>([
    ['of the amount computes the total', [price, ['amountText', '3.456']], ['0.5', '3.456', '1.73'], [345, 173]],
    ['of the total computes the amount', [price, ['turnoverText', '1.5']], ['0.5', '3', '1.5'], [300, 150]],
    [
      'of the price computes the total again',
      [price, ['amountText', '3'], ['priceText', '2.5']],
      ['2.5', '3', '7.5'],
      [300, 750],
    ],
    ['of the total has no effect before there is a price', [['turnoverText', '5']], ['', '', ''], [0, 0]],
    ['of the amount leaves the total empty without a price', [['amountText', '3']], ['', '3', ''], [300, 0]],
    ['to no price empties the total', [price, ['amountText', '3'], ['priceText', '']], ['', '3', ''], [300, 0]],
    [
      'to a price of 0 makes no order',
      [
        ['amountText', '3'],
        ['priceText', '0'],
      ],
      ['0', '3', ''],
      [300, 0],
    ],
    [
      'takes grouped digits',
      [
        ['priceText', '1,000'],
        ['amountText', '.5'],
      ],
      ['1,000', '.5', '500'],
      [50, 50_000],
    ],
  ])('%s', (_, edits, shown, order) => {
    const entry = enter(edits)
    expect(texts(entry)).toEqual(shown)
    expect(orderOf(entry)).toEqual(order)
  })

  test.each(['1,5', '12abc', '-3', '1e3', ' ', '1.2.3'])('to "%s" makes no order and keeps the text', typed => {
    const entry = enter([price, ['amountText', typed]])
    expect(texts(entry)).toEqual(['0.5', typed, ''])
    expect(orderOf(entry)).toEqual([0, 0])
    expect(
      orderOf(
        enter([
          ['amountText', '3'],
          ['priceText', typed],
        ]),
      ),
    ).toEqual([300, 0])
  })
})

test('a purchase rounds its total up and a sale down, from the amount that the chain can store', () => {
  const edits: Edit[] = [
    ['priceText', '0.5'],
    ['amountText', '3.456'],
  ]
  expect(orderOf(enter(edits, 'buy'), 'buy')).toEqual([345, 173])
  expect(orderOf(enter(edits, 'sell'), 'sell')).toEqual([345, 172])
  const whole = pairOf(0, 2)
  const entry = enter(
    [
      ['priceText', '1'],
      ['amountText', '2.7'],
    ],
    'buy',
    whole,
  )
  expect(texts(entry)).toEqual(['1', '2.7', '2'])
  expect(orderOf(entry, 'buy', whole)).toEqual([2, 200])
})

describe('a tap on the balance', () => {
  test('of a sell form offers all of it', () => {
    const entry = spendAll(enter([['priceText', '0.25']], 'sell'), 1000n, 'sell', cents)
    expect(texts(entry)).toEqual(['0.25', '10', '2.5'])
    expect(texts(spendAll(emptyEntry, 1000n, 'sell', cents))).toEqual(['', '10', ''])
  })

  test('of a buy form spends it at every later price, until an amount or a total is typed', () => {
    const tapped = spendAll(emptyEntry, 9950n, 'buy', cents)
    expect(texts(tapped)).toEqual(['', '', '99.5'])
    expect(orderOf(tapped)).toEqual([0, 0])
    const priced = enterOrder(tapped, 'priceText', '2', 'buy', cents)
    expect(texts(priced)).toEqual(['2', '49.75', '99.5'])
    const dearer = enterOrder(priced, 'priceText', '3', 'buy', cents)
    expect(texts(dearer)).toEqual(['3', '33.16', '99.48'])
    expect(
      texts(enterOrder(enterOrder(dearer, 'priceText', '', 'buy', cents), 'priceText', '2', 'buy', cents)),
    ).toEqual(texts(priced))
    const typed = enterOrder(dearer, 'amountText', '1', 'buy', cents)
    expect(texts(enterOrder(typed, 'priceText', '4', 'buy', cents))).toEqual(['4', '1', '4'])
  })

  test('that is not known yet stands after an edit of the price, and yields to a typed amount or total', () => {
    const tapped: OrderEntryState = { ...emptyEntry, awaitsBalance: true }
    const priced = enterOrder(tapped, 'priceText', '2', 'buy', cents)
    expect(priced).toEqual({ ...tapped, priceText: '2' })
    expect(enterOrder(priced, 'amountText', '1', 'buy', cents)).not.toHaveProperty('awaitsBalance')
    expect(enterOrder(priced, 'turnoverText', '1', 'buy', cents)).not.toHaveProperty('awaitsBalance')
  })

  test('never makes a purchase cost more than the balance', () => {
    const price = fc
      .tuple(fc.nat(10 ** 9), fc.nat(8))
      .map(([digits, places]) => (digits / 10 ** places).toFixed(places))
    fc.assert(
      fc.property(price, fc.bigInt(0n, 10n ** 14n), fc.nat(8), fc.nat(8), (priceText, balance, quote, base) => {
        const pair = pairOf(quote, base)
        const entry = spendAll({ ...emptyEntry, priceText }, balance, 'buy', pair)
        const { amount, turnover } = toOrderEntryForm(entry, 'buy', pair)
        // No asset has a larger supply.
        fc.pre(amount.amount <= 10 ** 15)
        expect(turnover.amount).toBeLessThanOrEqual(Number(balance))
        // The order offers at least its price, or the orders in the book that it was made for would not match it.
        expect(BigInt(turnover.amount) * 10n ** BigInt(quote + 8)).toBeGreaterThanOrEqual(
          BigInt(amount.amount) * (toChainAmount(priceText, 8) ?? 0n) * 10n ** BigInt(base),
        )
      }),
    )
  })
})

import { expect, test } from 'vitest'
import { merge, reuse } from './reuse'

const held = { id: '1', price: { base: [1], quote: [2] }, list: [{ a: 1 }, { a: 2 }], set: new Set(['x']) }

test('an equal value is replaced by the held one', () => {
  expect(reuse(held, structuredClone(held))).toBe(held)
})

test('equal parts of a changed value are replaced by the held ones', () => {
  const next = reuse(held, { ...structuredClone(held), price: { base: [1], quote: [3] }, set: new Set(['y']) })
  expect(next).toEqual({ ...held, price: { base: [1], quote: [3] }, set: new Set(['y']) })
  expect([next.price.base, next.list]).toEqual([held.price.base, held.list])
  expect(next.price.base).toBe(held.price.base)
  expect(next.list).toBe(held.list)
})

test.each([
  ['a missing member', { a: 1, b: 2 }, { a: 1 }],
  ['a shorter list', [1, 2], [1]],
  ['a list in place of a record', {}, []],
  ['a member that every object inherits', {}, { toString: 1 }],
  ['null in place of a record', { a: 1 }, null],
])('%s is a difference', (_case, before, after) => {
  expect(reuse(before, after)).toBe(after)
})

test('a merge keeps what only the held record has, and replaces lists, sets and whole members', () => {
  const merged = merge(
    { own: 1, options: { a: 1, b: 2 }, active: { a: 1, b: 2 }, list: [1, 2] },
    { options: { a: 3 }, active: { a: 3 }, list: [2] },
    ['active'],
  )
  expect(merged).toEqual({ own: 1, options: { a: 3, b: 2 }, active: { a: 3 }, list: [2] })
  expect(merge(held, { id: '1', list: [{ a: 1 }, { a: 2 }] })).toBe(held)
})

test('a member named __proto__ changes no prototype', () => {
  const sent = JSON.parse('{"__proto__":{"admin":true},"a":{"b":1}}')
  for (const result of [merge({ a: { b: 1 } }, sent), reuse({ a: { b: 1 } }, sent)]) {
    expect(Object.getPrototypeOf(result)).toBe(Object.prototype)
    expect(Reflect.get(result, 'admin')).toBeUndefined()
  }
})

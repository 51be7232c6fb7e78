import { expect, test } from 'vitest'
import { neighbours } from './neighbours'

const list = ['Upgrade', 'ETC', 'Support'].map((title, place) => ({ id: `10${place}`, title }))

test.each([
  ['0', undefined, 'ETC'],
  ['1', 'Upgrade', 'Support'],
  ['2', 'ETC', undefined],
  ['3', 'Support', undefined],
  ['4', undefined, undefined],
  ['soon', undefined, undefined],
  ['-1', undefined, undefined],
])('beside place %s stand %s and %s', (index, previous, next) => {
  const found = neighbours(list, index)
  expect([found.previous?.title, found.next?.title]).toEqual([previous, next])
})

test('a neighbour has its own place, and an empty list has none', () => {
  expect(neighbours(list, '1').next).toEqual({ id: '102', title: 'Support', place: 2 })
  expect(neighbours([], '1')).toEqual({ previous: undefined, next: undefined })
})

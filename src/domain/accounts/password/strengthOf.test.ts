import { expect, test } from 'vitest'
import { strengthOf } from './strengthOf'

test('common passwords are weak however long they are; every 18 characters are worth a point', () => {
  expect(strengthOf('password1234')).toBeLessThan(2)
  const weak = (length: number) => strengthOf('a'.repeat(length))
  expect([weak(18) - weak(17), weak(36) - weak(18)]).toEqual([1, 1])
  expect(strengthOf('kelp orbit fabric nine')).toBe(5)
})

import { expect, test } from 'vitest'
import { percentText } from './percentText'

test('percentages are exact', () => {
  expect([0.07, '0.002', 1, null].map(percentText)).toEqual(['7%', '0.2%', '100%', '--'])
})

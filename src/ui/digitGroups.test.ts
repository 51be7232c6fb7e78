import { expect, test } from 'vitest'
import { digitGroups } from './digitGroups'

test.each([
  ['12480.5 ZTK', ['12', '480.5 ZTK']],
  ['-1234567.891011', ['-1', '234', '567.891011']],
  ['999', ['999']],
  ['0.00004', ['0.00004']],
  ['1000/7200.5', ['1', '000/7', '200.5']],
  ['Available: 58204.16832', ['Available: 58', '204.16832']],
  // Already grouped.
  ['12,480.5', ['12,480.5']],
  ['--', ['--']],
  ['', ['']],
])('%j has the groups %j', (text, groups) => expect(digitGroups(text)).toEqual(groups))

import { expect, test } from 'vitest'
import { accountIn } from './accountIn'

test.each([
  [' Alice ', 'alice'],
  ['#17', '#17'],
  ['\u200emar\u034fble-21\u200e ', 'marble-21'],
  ['https://wallet.example/#/account/bob/overview/', 'bob'],
])('%j names %s', (typed, account) => {
  expect(accountIn(typed)).toBe(account)
})

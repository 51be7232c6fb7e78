import { expect, test } from 'vitest'
import { accountIn } from './accountIn'

test.each([
  [' Alice ', 'alice'],
  ['#17', '#17'],
  ['https://wallet.example/#/account/bob/overview/', 'bob'],
])('%j names %s', (typed, account) => {
  expect(accountIn(typed)).toBe(account)
})

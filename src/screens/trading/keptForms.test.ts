import { watchPayments } from '@core/latestPayment'
import { emptyEntry } from '@domain/market/placing/orderEntry'
import type { MarketPair } from '@domain/money/market'
import { SessionStore } from '@domain/services/session/SessionStore'
import type { Outcome } from '@domain/transactions/operations'
import { AccountActions } from '@domain/user/AccountActions'
import { memoryStorage } from '@testing/memoryStorage'
import { expect, test, vi } from 'vitest'
import { keepForms, keptForms } from './keptForms'

const market = { quote: { id: '1.3.1' }, base: { id: '1.3.2' } } as MarketPair

test.each<[outcome: Outcome, user: string, goesOn: boolean]>([
  ['cancelled', 'harbor-7', true],
  ['included', 'harbor-7', false],
  ['unconfirmed', 'harbor-7', false],
  ['cancelled', 'marble-21', false],
])('after the login of its own user an order goes on if it was not placed: %s, %s', async (outcome, user, goesOn) => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  AccountActions.forgetUser()
  void SessionStore.askLogin()
  const order = { account: 'harbor-7', side: 'buy', watch: watchPayments(), end: Promise.resolve(outcome) } as const
  keepForms(market, { buy: emptyEntry, sell: emptyEntry }, order)
  AccountActions.linkAccount('harbor-7')
  const kept = keptForms(market)
  // Another page of the app can switch the user at any time.
  AccountActions.linkAccount(user)
  SessionStore.answerLogin(true)
  expect(await kept?.order).toBe(goesOn ? order : undefined)
})

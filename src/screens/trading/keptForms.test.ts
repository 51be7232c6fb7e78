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

test.each<[outcome: Outcome, goesOn: boolean]>([
  ['cancelled', true],
  ['included', false],
  ['unconfirmed', false],
])('after a login an order goes on only if it was not placed: %s', async (outcome, goesOn) => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  AccountActions.forgetUser()
  void SessionStore.askLogin()
  const order = { account: 'harbor-7', side: 'buy', watch: watchPayments(), end: Promise.resolve(outcome) } as const
  keepForms(market, { buy: emptyEntry, sell: emptyEntry }, order)
  AccountActions.linkAccount('harbor-7')
  SessionStore.answerLogin(true)
  expect(await keptForms(market)?.order).toBe(goesOn ? order : undefined)
})

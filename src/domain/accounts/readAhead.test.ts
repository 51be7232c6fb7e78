import { AccountActions } from '@domain/user/AccountActions'
import { memoryStorage } from '@testing/memoryStorage'
import { joinWorld, leaveWorld } from '@testing/testWorld'
import { expect, test, vi } from 'vitest'
import { readAhead } from './readAhead'

test('the assets of the current account are remembered for the next start, until a log-out', async () => {
  const world = await joinWorld('read ahead')
  const records = new Map<string, string>()
  vi.stubGlobal('localStorage', memoryStorage(records))
  const remembered = () => JSON.parse(records.get('_vantrix_wallet__heldAssets') ?? 'null')
  AccountActions.setCurrentAccount('brook-8')
  await readAhead('harbor-7')
  expect(remembered()).toBeNull()
  await readAhead('brook-8')
  expect(remembered()).toEqual(['1.3.4344'])

  const late = readAhead('brook-8')
  AccountActions.forgetUser()
  await late
  expect(records.size).toBe(0)
  await leaveWorld(world)
})

import { numeric } from '@core/schema'
import { BlockchainActions } from '@domain/node/BlockchainStore'
import type { ServiceOutcome } from '@domain/services/requests/judgeReply'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { AccountActions } from '@domain/user/AccountActions'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Outdated } from './Outdated'

const done: ServiceOutcome<unknown> = { kind: 'done', data: 100, msg: '', reply: {} }
const ended: ServiceOutcome<unknown> = { kind: 'session', isOver: true }
const lost: ServiceOutcome<unknown> = { kind: 'failed', error: new Error('lost'), wasSent: true }

beforeEach(() => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

test.each([
  ['current', done, 'session-1', ''],
  ['from before a read that has failed', lost, 'session-1', '这些信息可能不是最新的。'],
  ['from before the end of the session', ended, undefined, '解锁'],
  ['no longer asked for, because another read has noticed the end of the session', done, undefined, '解锁'],
])('balances that are %s', (_, outcome, token, mark) => {
  AccountActions.setToken(token)
  BlockchainActions.updatePhase('connecting')
  const balances = <Outdated data={100} loading={false} reload={() => {}} outcome={outcome} />
  const drawing = drawText(balances)
  Object.assign(document, { documentElement: { dataset: {} } })
  vi.advanceTimersByTime(10_000)
  // The balances are then read again.
  BlockchainActions.updatePhase('ready')
  drawing.draw(balances)
  vi.advanceTimersByTime(5900)
  drawing.draw(balances)
  expect(drawing.text()).toBe('')
  vi.advanceTimersByTime(200)
  drawing.draw(balances)
  if (mark) expect(drawing.text()).toContain(mark)
  else expect(drawing.text()).toBe('')
  drawing.remove()
})

test('a dialog marks at once what is old when it opens', () => {
  AccountActions.setToken('session-1')
  BlockchainActions.updatePhase('ready')
  const balance = { data: 100, loading: false, reload() {}, outcome: lost }
  const drawings = [<Outdated key="page" {...balance} />, <Outdated key="dialog" inDialog {...balance} />].map(drawText)
  expect(drawings.map(drawing => drawing.text() !== '')).toEqual([false, true])
  for (const drawing of drawings) drawing.remove()
})

test('the mark of a dialog does not come and go with every other poll', () => {
  AccountActions.setToken('session-1')
  BlockchainActions.updatePhase('ready')
  const balance = { data: 100, loading: false, reload() {} }
  const drawing = drawText(<Outdated inDialog {...balance} outcome={lost} />)
  Object.assign(document, { documentElement: { dataset: {} } })
  const shown = [{ kind: 'done', data: 100, msg: '', reply: {} } as const, lost].map(outcome => {
    drawing.draw(<Outdated inDialog {...balance} outcome={outcome} />)
    return drawing.text() !== ''
  })
  expect(shown).toEqual([false, false])
  drawing.remove()
})

function Wallet() {
  const read = useServiceRead({ path: '/api/balance', data: numeric })
  return (
    <>
      {read.data}
      <Outdated {...read} />
    </>
  )
}

test('a balance from an earlier visit is marked if the services do not answer', async () => {
  AccountActions.setToken('session-1')
  BlockchainActions.updatePhase('ready')
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data: 100 }))
  const earlier = drawText(<Wallet />)
  await vi.advanceTimersByTimeAsync(10_000)
  earlier.draw(<Wallet />)
  expect(earlier.text()).toBe('100')
  earlier.remove()
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  const drawing = drawText(<Wallet />)
  Object.assign(document, { documentElement: { dataset: {} } })
  drawing.draw(<Wallet />)
  expect(drawing.text()).toBe('100')
  await vi.advanceTimersByTimeAsync(6100)
  drawing.draw(<Wallet />)
  expect(drawing.text()).toContain('100这些信息可能不是最新的。')
  drawing.remove()
})

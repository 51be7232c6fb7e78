import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { runControl } from '../controls.ts'
import { World } from '../world.ts'
import { actAs } from './actAs.ts'

let world: World

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-01T12:00:00Z') })
  world = new World('test')
})
afterEach(() => {
  world.end()
  vi.useRealTimers()
})

const head = () => world.chain.objects.need('2.1', '2.1.0')

/** Sends a payment and returns the mock that is called on its inclusion. */
function pay() {
  const included = vi.fn()
  const amount = { amount: 5, asset_id: '1.3.0' }
  actAs(world.chain, 'harbor-7', 'transfer', { from: '1.2.1124470', to: '1.2.1124512', amount }, included)
  return included
}

test('makes a block every second, also while many pay, and numbers it by the clock', () => {
  const first = head().head_block_number
  vi.advanceTimersByTime(2_500)
  const payments = [pay(), pay()]
  vi.advanceTimersByTime(500)
  for (const included of payments)
    expect(included).toHaveBeenCalledWith(expect.objectContaining({ block_num: first + 3 }))
  expect(head()).toMatchObject({ head_block_number: first + 3, time: '2026-03-01T12:00:03' })

  // Timers do not run while the computer sleeps.
  vi.setSystemTime('2026-03-01T20:00:00Z')
  vi.advanceTimersByTime(1_000)
  expect(head()).toMatchObject({ head_block_number: first + 28_801, time: '2026-03-01T20:00:01' })
  expect(world.chain.blockAt(first + 4)).toMatchObject({ timestamp: '2026-03-01T12:00:04', transactions: [] })
})

test('includes nothing while blocks are held, and never an expired transaction', () => {
  world.chain.holdBlocks(true)
  const included = pay()
  vi.advanceTimersByTime(20_000)
  expect(included).not.toHaveBeenCalled()
  world.chain.holdBlocks(false)
  vi.advanceTimersByTime(1_000)
  expect(included).toHaveBeenCalledOnce()

  world.chain.holdBlocks(true)
  const late = pay()
  vi.advanceTimersByTime(60_000)
  world.chain.makeBlock()
  expect(late).not.toHaveBeenCalled()
})

test('putting the clock forward loses no payment that waits for its block', () => {
  const included = pay()
  runControl(world, 'clock.advance', { ms: 60_000 })
  expect(included).toHaveBeenCalledOnce()
})

test('inclusion notices can be held back, and the head block can lag', () => {
  world.chain.holdNotices(true)
  const included = pay()
  world.chain.makeBlock()
  expect(included).not.toHaveBeenCalled()
  world.chain.holdNotices(false)
  expect(included).toHaveBeenCalledOnce()

  world.chain.lagBehind(120_000)
  expect(head().time).toBe('2026-03-01T11:58:00')
})

test('a held node answers as of its last block, and passes transactions on', () => {
  const known = head()
  world.chain.holdNode('/ws/1', true)
  const included = pay()
  world.chain.makeBlock()
  expect(included).toHaveBeenCalledOnce()
  const { objects, blockAt } = world.chain.nodeAt('/ws/1')
  expect(objects.get('2.1', '2.1.0')).toEqual(known)
  expect(blockAt(known.head_block_number + 1)).toBeUndefined()
  world.chain.holdNode('/ws/1', false)
  expect(world.chain.nodeAt('/ws/1').objects.get('2.1', '2.1.0')).toEqual(head())
})

import { afterEach, beforeEach, expect, test, vi } from 'vitest'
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

test('makes a block every three seconds, and sooner after a new transaction', () => {
  const first = head().head_block_number
  vi.advanceTimersByTime(9_000)
  expect(head()).toMatchObject({ head_block_number: first + 3, time: '2026-03-01T12:00:09' })
  const included = pay()
  vi.advanceTimersByTime(500)
  expect(included).toHaveBeenCalledWith(expect.objectContaining({ block_num: first + 4 }))
})

test('includes nothing while blocks are held, and never an expired transaction', () => {
  world.chain.holdBlocks(true)
  const included = pay()
  vi.advanceTimersByTime(20_000)
  expect(included).not.toHaveBeenCalled()
  world.chain.holdBlocks(false)
  vi.advanceTimersByTime(500)
  expect(included).toHaveBeenCalledOnce()

  world.chain.holdBlocks(true)
  const late = pay()
  vi.advanceTimersByTime(60_000)
  world.chain.makeBlock()
  expect(late).not.toHaveBeenCalled()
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

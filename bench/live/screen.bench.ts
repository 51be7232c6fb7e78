import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { useChainObject } from '@domain/live/useChainObject'
import { drawText } from '@testing/drawText'
import { noticeAtOnce } from '@testing/noticeAtOnce'
import { ScriptedNode } from '@testing/ScriptedNode'
import { createElement } from 'react'
import { beforeAll, bench, describe, expect, vi } from 'vitest'

// Measures React's production build.
vi.hoisted(() => {
  process.env['NODE_ENV'] = 'production'
})

const balances = Array.from({ length: 500 }, (_, place) => ({ id: `2.5.${place}`, balance: 100 }))
const head = { id: '2.1.0', time: new Date().toISOString().slice(0, 19), recent_slots_filled: '0' }
let notices = 0
let drawn = 0
let screen: ReturnType<typeof drawText>

function Balance({ id }: { id: string }) {
  drawn += 1
  return `${useChainObject(id)?.['balance']} `
}

function notice() {
  notices += 1
  noticeAtOnce({ id: '2.5.250', balance: notices })
}

beforeAll(async () => {
  setChainNode(new ScriptedNode([head, ...balances]))
  await ChainStore.resetCache()
  for (const { id } of balances) ChainStore.getObject(id)
  await vi.waitUntil(() => ChainStore.getObject('2.5.499'))
})

// Wanted: one component drawn for each notice, at less than five times the cost of the bare reads.
describe('500 live values', () => {
  bench('bare reads of the cache', () => {
    for (const { id } of balances) ChainStore.getObject(id)
  })
  bench('a notice that changes one of them, until the screen shows it', notice, {
    setup() {
      screen = drawText(balances.map(({ id }) => createElement(Balance, { id, key: id })))
      notices = 0
      drawn = 0
    },
    teardown() {
      expect(drawn).toBe(notices)
      screen.remove()
    },
  })
})

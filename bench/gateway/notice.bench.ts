import { setChainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { Coins } from '@screens/gateway/Coins'
import { aliceWithCoins } from '@testing/aliceWithCoins'
import { drawText } from '@testing/drawText'
import { memoryStorage } from '@testing/memoryStorage'
import { noticeAtOnce } from '@testing/noticeAtOnce'
import { ScriptedNode } from '@testing/ScriptedNode'
import { createElement } from 'react'
import { MemoryRouter } from 'react-router'
import { beforeAll, bench, describe, expect, vi } from 'vitest'

const drawn = vi.hoisted(() => ({ amounts: 0, names: 0 }))
vi.mock(import('@domain/money/formatNumber'), async original => {
  const module = await original()
  const trimmedNumber: typeof module.trimmedNumber = (...args) => {
    drawn.amounts += 1
    return module.trimmedNumber(...args)
  }
  return { ...module, trimmedNumber }
})
vi.mock(import('@domain/money/assetName'), async original => {
  const module = await original()
  const replaceName = new Proxy(module.replaceName, {
    apply(target, self, args) {
      drawn.names += 1
      return Reflect.apply(target, self, args)
    },
  })
  return { ...module, replaceName }
})

const places = Array.from({ length: 60 }, (_, index) => index + 1)
const { balances, answers } = aliceWithCoins(places)
const node = new ScriptedNode(
  [
    { id: '2.1.0', time: new Date().toISOString().slice(0, 19), recent_slots_filled: '0' },
    ...balances,
    ...places.map(place => ({
      id: `1.3.${place}`,
      symbol: `COIN${place}`,
      precision: 5,
      issuer: '1.2.3',
      options: {},
    })),
  ],
  answers,
)
const pairs = places.map(place => ({
  coinType: `coin${place}`,
  tradePairId: place,
  openRecharge: 1,
  openWithdraw: 1,
  rechargeMinAmount: 1,
  withdrawMinAmount: 1,
  gatewayAccount: 'gate',
  gateFee: 1,
  gateFeeType: 0,
}))

let notices = 0

function notice() {
  notices += 1
  noticeAtOnce({ ...balances[30], id: '2.5.31', balance: 100_000 * (1 + notices) })
}

beforeAll(async () => {
  vi.stubGlobal('localStorage', memoryStorage(new Map()))
  vi.stubGlobal('fetch', async () => Response.json({ code: '1', data: pairs }))
  setChainNode(node)
  await ChainStore.resetCache()
  const screen = drawText(createElement(MemoryRouter, null, createElement(Coins, { account: 'alice' })))
  await vi.waitUntil(() => screen.text().includes('COIN60'), { timeout: 10_000 })
})

describe('60 coins on the wallet tab', () => {
  bench('a notice that changes one balance, until the screen shows it', notice, {
    setup() {
      notices = 0
      drawn.amounts = 0
      drawn.names = 0
    },
    teardown() {
      // One amount is drawn again, and no row around it.
      expect(drawn).toEqual({ amounts: notices, names: 0 })
    },
  })
})

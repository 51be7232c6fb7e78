import Game from '@screens/game/Game'
import { GameClock } from '@screens/game/gameClock'
import { gameOrder } from '@screens/game/gameOrder'
import { drawText } from '@testing/drawText'
import { createElement, type ReactNode, useLayoutEffect } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import * as v from 'valibot'
import { bench, describe, expect, vi } from 'vitest'

const state = vi.hoisted(() => ({ game: {}, drawn: { countdowns: 0, others: 0 } }))

vi.mock('@screens/game/useGame', () => ({ useGame: () => state.game }))
vi.mock('@screens/game/btcUsdt', () => ({ btcUsdt: {}, useBtcUsdtQuote: () => undefined }))
vi.mock('@screens/game/gameClock', async importOriginal => ({
  ...(await importOriginal<object>()),
  countdownText: (seconds: number) => {
    state.drawn.countdowns += 1
    return `${seconds} `
  },
}))
vi.mock('@ui/chart/PriceChart', () => ({ PriceChart: () => counted(null) }))
vi.mock('@ui/Screen', () => ({ Screen: ({ children }: { children: ReactNode }) => counted(children) }))
vi.mock('@ui/OrderCard', () => ({ OrderCard: ({ end }: { end: ReactNode }) => counted(end) }))
vi.mock('@ui/SwipeTabs', () => ({
  SwipeTabs({ children, onOpen }: { children: ReactNode; onOpen(index: number): void }) {
    // Opens the tab with the positions.
    // biome-ignore lint/correctness/useExhaustiveDependencies: once
    useLayoutEffect(() => onOpen(1), [])
    return counted(children)
  },
}))

function counted(content: ReactNode): ReactNode {
  state.drawn.others += 1
  return content
}

const POSITIONS = 50
const positions = Array.from({ length: POSITIONS }, (_, place) => v.parse(gameOrder, { orderNo: place }))
const read = <Data>(data: Data) => ({ data, outcome: undefined, loading: false, reload: () => {} })

const { setTimeout } = globalThis
let clock = new GameClock(0)
let ahead = 0
let runTick = () => {}
const later = (run: () => void) => {
  runTick = run
}

/** Runs what starts the clock's timer, or lets it tick. */
function withTimer(run: () => void) {
  Object.assign(globalThis, { setTimeout: later })
  run()
  Object.assign(globalThis, { setTimeout })
}

function tick() {
  ahead += 1000
  clock.correct(ahead)
  withTimer(() => runTick())
  flushSync(() => {})
}

// Wanted: the countdown of each position and that of the next round, and nothing else.
describe(`the open game with ${POSITIONS} positions`, () => {
  let screen: ReturnType<typeof drawText>
  let ticks = 0
  bench(
    'one tick of the clock, until the screen shows it',
    () => {
      ticks += 1
      tick()
    },
    {
      setup() {
        clock = new GameClock(ahead)
        state.game = {
          clock,
          minutes: 1,
          account: read(undefined),
          waiting: read([]),
          running: read(positions),
        }
        withTimer(() => {
          screen = drawText(createElement(MemoryRouter, null, createElement(Game)))
          flushSync(() => {})
        })
        expect(state.drawn.others).toBeGreaterThan(POSITIONS)
        Object.assign(state.drawn, { countdowns: 0, others: 0 })
        ticks = 0
      },
      teardown() {
        expect(state.drawn).toEqual({ countdowns: (POSITIONS + 1) * ticks, others: 0 })
        screen.remove()
      },
    },
  )
})

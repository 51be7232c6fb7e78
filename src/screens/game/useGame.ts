import { UserError } from '@core/UserError'
import { useStore } from '@core/useStore'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { useServiceWrite } from '@domain/services/requests/useServiceWrite'
import { AccountStore } from '@domain/user/AccountStore'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useState } from 'react'
import { type Minutes, roundAt, untilNext } from './gameClock'
import { gameAccount, gameTick, newOrder, runningOrders, waitingOrders } from './gameEndpoints'
import { FALLS } from './gameOrder'
import { text } from './text'
import { useGameClock } from './useGameClock'
import { useResults } from './useResults'

/** The service takes no orders now. */
const CLOSED = 'GM10010'

/** How long the buttons rest after a stake: there is no question that would stop the second tap of a double tap. */
const REST_MS = 1000

/** What the game's page shows: read at its opening, then at each fifth second of the countdown. */
export function useGame() {
  const btsAccount = useStore(AccountStore, state => state.currentAccount)
  const clock = useGameClock()
  const [minutes, choose] = useState<Minutes>(1)
  const [isClosed, setClosed] = useState(false)

  const hasAccount = btsAccount !== undefined
  // A timer may end a millisecond early, and would then start once more.
  const every = hasAccount && clock ? () => untilNext(clock.now(), 5) + 1 : undefined
  const account = useServiceRead(gameAccount, { btsAccount }, { every, enabled: hasAccount })
  const waiting = useServiceRead(waitingOrders, { btsAccount }, { every, enabled: hasAccount })
  const running = useServiceRead(runningOrders, { btsAccount }, { every, enabled: hasAccount })
  const ticks = {
    1: useServiceRead(gameTick[1], {}, { every, enabled: minutes === 1 }),
    5: useServiceRead(gameTick[5], {}, { every, enabled: minutes === 5 }),
  }
  useResults(clock, btsAccount, account.outcome !== undefined && 'data' in account.outcome)

  const order = useServiceWrite(newOrder, { restMs: REST_MS })
  const submitOrder = async (amount: number, guess: number) => {
    // Without the game's time, the page's time at least tells that a round has passed.
    const currentRound = () => roundAt(clock?.now() ?? performance.now(), minutes)
    const round = currentRound()
    const params = { amount, btsAccount, guess, symbol: 'btcusdt', type: `${minutes}min`, token: 'token' }
    const stake = `${text(guess === FALLS ? 'webapp.game.bearish' : 'webapp.game.bullish')} · ${amount} USDT`
    const outcome = await order.send(params, {
      async beforeSending() {
        // The service places an order in the round in which it arrives.
        if (currentRound() !== round) throw new UserError(text('webapp.game.roundOver'))
      },
      moves: stake,
    })
    if (outcome.kind === 'done') NotificationActions.success({ message: text('webapp.game.tips'), detail: stake })
    if (outcome.kind === 'refused' && outcome.code === CLOSED) setClosed(true)
  }

  return {
    hasAccount,
    clock,
    minutes,
    choose: (chosen: Minutes) => (chosen === minutes ? ticks[minutes].reload() : choose(chosen)),
    account,
    waiting,
    running,
    /** Rates of the chosen length of rounds. Until they arrive, those of the other one. */
    tick: ticks[minutes].data ?? ticks[minutes === 1 ? 5 : 1].data,
    submitOrder,
    /** Whether no order can be placed: one is being sent, there is no account, or the game is closed. */
    isDisabled: order.busy || !hasAccount || isClosed,
    isClosed,
  }
}
export type Game = ReturnType<typeof useGame>

import { apiConfig } from '@core/config'
import { listOf, numeric, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import * as v from 'valibot'
import type { Minutes } from './gameClock'
import { FALLS, type GameOrder, gameOrder } from './gameOrder'

export const serverTime: Endpoint<number> = { path: apiConfig.gameServerTime, data: numeric }

const account = v.object({
  assetSymbol: v.nullish(textual, ''),
  balance: v.nullish(numeric, 0),
  /** Replaces `assetSymbol` while that is missing, and `lockAccountBalance` replaces `balance`. */
  lockAccountSymbol: v.nullish(textual, ''),
  lockAccountBalance: v.nullish(numeric, 0),
})
export type GameAccount = Readonly<v.InferOutput<typeof account>>
export const gameAccount: Endpoint<GameAccount> = { path: apiConfig.gameAccount, data: account }

const rate = v.nullish(numeric)
const tick = v.object({
  upEarnRate1: rate,
  upEarnRate5: rate,
  downEarnRate1: rate,
  downEarnRate5: rate,
  upRate1: rate,
  upRate5: rate,
  downRate1: rate,
  downRate5: rate,
})
/** Rates of the rounds of both lengths, as fractions. */
export type GameTick = Readonly<v.InferOutput<typeof tick>>

export const gameTick: Readonly<Record<Minutes, Endpoint<GameTick>>> = {
  1: { path: [apiConfig.gameTick, '1min'], data: tick },
  5: { path: [apiConfig.gameTick, '5min'], data: tick },
}

/** Returns what a guess is expected to earn, and the share of all stakes on its side. */
export function ratesOf(tick: GameTick | undefined, guess: number, period: number) {
  const side = guess === FALLS ? 'down' : 'up'
  if (!tick || (period !== 1 && period !== 5)) return {}
  return { earn: tick[`${side}EarnRate${period}`], share: tick[`${side}Rate${period}`] }
}

/** Orders that wait for their round. */
export const waitingOrders: Endpoint<readonly GameOrder[]> = { path: apiConfig.gameCurrent, data: listOf(gameOrder) }
/** Orders whose round is running. */
export const runningOrders: Endpoint<readonly GameOrder[]> = { path: apiConfig.gameHolder, data: listOf(gameOrder) }

const result = v.object({ orderNo: v.nullish(textual, ''), earn: v.nullish(numeric, 0), amount: v.nullish(numeric, 0) })
/** The service returns each result once. */
export const newResults: Endpoint<readonly v.InferOutput<typeof result>[]> = {
  path: apiConfig.gameNotify,
  data: listOf(result),
}

export const newOrder: Endpoint<unknown> = {
  path: apiConfig.gameSubmitOrder,
  data: v.unknown(),
  shownBy: gameAccount,
}

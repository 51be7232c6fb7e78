import { apiConfig, productAssets } from '@core/config'
import { checked, decimal, listOf, numeric, orNull, recordOf, type Schema, textual } from '@core/schema'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { AccountStore } from '@domain/user/AccountStore'
import { queryOptions } from '@tanstack/react-query'
import * as v from 'valibot'
import { askOpenly } from './requests/askOpenly'
import type { Endpoint } from './requests/Endpoint'
import { missingReason } from './requests/missingReason'

/** A market that the app offers. Prices count in `rightCoin`. */
const exchangeMarketEntry = v.object({
  leftCoin: v.string(),
  rightCoin: v.string(),
  status: v.nullish(textual, ''),
  baseCoinLogo: v.nullish(v.string(), ''),
  quoteCoinLogo: v.nullish(v.string(), ''),
})
export type ExchangeMarketEntry = Readonly<v.InferOutput<typeof exchangeMarketEntry>>

/** By the names of the market tabs, in their order. */
export type ExchangeMarket = Readonly<Record<string, readonly ExchangeMarketEntry[]>>
export const exchangeMarketSchema: Schema<ExchangeMarket> = recordOf(v.nonNullish(listOf(exchangeMarketEntry)))

/** The gateway's terms for deposits and withdrawals of one asset. A term that is null does not exist, or cannot be read. */
const gatewayTradePair = v.object({
  /** The asset's symbol in lower case. */
  coinType: v.string(),
  tradePairId: v.union([v.string(), v.number()]),
  rechargeMinAmount: orNull(decimal),
  withdrawMinAmount: orNull(decimal),
  /** 0: closed. */
  openRecharge: orNull(numeric),
  /** 0: closed. */
  openWithdraw: orNull(numeric),
  gateFee: orNull(decimal),
  /** 1: `gateFee` is a fraction of the amount. Otherwise it is an amount. */
  gateFeeType: orNull(numeric),
})
export type GatewayTradePair = Readonly<v.InferOutput<typeof gatewayTradePair>>
const tradePairs = v.nonNullish(listOf(gatewayTradePair))
const walletAsset: Endpoint<unknown> = { path: apiConfig.WALLET_ASSET, data: v.unknown() }

/** `market` is empty if nothing has changed since the time that was sent. */
const marketNews = v.object({ market: exchangeMarketSchema, lastUpdateTime: textual })
type MarketNews = v.InferOutput<typeof marketNews>
const exchange: Endpoint<MarketNews> = { path: '/api/market/exchange', data: marketNews }

/** Used if the services refuse the request. */
const builtIn: MarketNews = {
  market: { Hot: ['BTC', 'ETH', 'ZTK', 'ETC', 'BCH'].map(toEntry), USDT: ['BTC', 'ETH', 'ZTK', 'ETC'].map(toEntry) },
  lastUpdateTime: '20181220151037',
}

function toEntry(coin: string): ExchangeMarketEntry {
  const logo = (name: string) => `${apiConfig.popularize}/static/${name.toLowerCase()}.png`
  return {
    leftCoin: `ZORB.${coin}`,
    rightCoin: productAssets.USDT.symbol,
    status: '01',
    baseCoinLogo: logo('USDT'),
    quoteCoinLogo: logo(coin),
  }
}

/** Stores records. Only logs a failure: the next start reads them again. */
function store(records: Readonly<Record<string, unknown>>): void {
  try {
    for (const [name, value] of Object.entries(records)) storage.set(name, value)
  } catch (error) {
    console.warn(error)
  }
}

/** Reads the list of markets, and the trade pairs of the gateway. Without a readable reply both throw. */
export const ZorbDexMethod = {
  /** `since` is the update time of the stored list, which stays if nothing is newer. Without it the whole list comes. */
  async getExchangeMarket(since = ''): Promise<ExchangeMarket> {
    const outcome = await askOpenly(exchange, { appVersion: '1.1.1', lastUpdateTime: since })
    const { market: exchangeMarket, lastUpdateTime: lastTime } = outcome.kind === 'done' ? outcome.data : builtIn
    if (Object.keys(exchangeMarket).length === 0) {
      store({ lastTime })
      return storage.get('exchangeMarket', exchangeMarketSchema, {})
    }
    // In this order: with the new time alone, the next request would not get the list.
    store({ exchangeMarket, lastTime })
    return exchangeMarket
  },

  /** Throws also if the services refuse: payments depend on these terms. */
  async getifTrade(): Promise<readonly GatewayTradePair[]> {
    const { currentAccount: btsAccount = '' } = AccountStore.getState()
    // The services expect this text, not the token of the session.
    const outcome = await askOpenly(walletAsset, { btsAccount, token: 'token' })
    // The code of a success may be the number 1 here, unlike at other services.
    if (outcome.kind !== 'done' && !(outcome.kind === 'refused' && outcome.code === '1')) {
      throw new UserError(missingReason(outcome))
    }
    const ifTrade = checked(tradePairs, outcome.reply['data'], apiConfig.WALLET_ASSET)
    store({ ifTrade })
    return ifTrade
  },
}

/** Returns the stored pairs at once, then those of the services. */
export const tradePairsQuery = queryOptions({
  queryKey: ['tradePairs'],
  queryFn: ZorbDexMethod.getifTrade,
  initialData: () => storage.get('ifTrade', tradePairs, undefined),
  initialDataUpdatedAt: 0,
})

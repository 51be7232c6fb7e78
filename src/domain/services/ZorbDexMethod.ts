import { apiConfig } from '@core/config'
import { fieldsOf } from '@core/fieldsOf'
import { storage } from '@core/storage'
import { askOpenly } from './requests/askOpenly'
import { isDone } from './requests/judgeReply'

/** A market that the app offers. */
export interface ExchangeMarketEntry {
  readonly leftCoin: string
  /** What its prices count in. */
  readonly rightCoin: string
  readonly status: string
  readonly baseCoinLogo: string
  readonly quoteCoinLogo: string
}

/** By the names of the market tabs, in their order. */
export type ExchangeMarket = Readonly<Record<string, readonly ExchangeMarketEntry[]>>

/** How the gateway takes in and pays out one asset. */
export interface GatewayTradePair {
  /** The asset's symbol in lower case. */
  readonly coinType: string
  readonly tradePairId: string | number
  readonly rechargeMinAmount: number
  readonly withdrawMinAmount: number
  /** 0: closed. */
  readonly openRecharge: number
  /** 0: closed. */
  readonly openWithdraw: number
  readonly gatewayAccount: string
  readonly gateFee: number
  /** 1: `gateFee` is a fraction of the amount. Otherwise it is an amount. */
  readonly gateFeeType: number
}

interface MarketNews {
  /** Empty when nothing has changed since the time that was sent. */
  readonly market: ExchangeMarket
  readonly lastUpdateTime: string
}

/** Stands in when the services refuse to tell. */
const builtIn: MarketNews = {
  market: { Hot: ['BTC', 'ETH', 'ZTK', 'ETC', 'BCH'].map(toEntry), USDT: ['BTC', 'ETH', 'ZTK', 'ETC'].map(toEntry) },
  lastUpdateTime: '20181220151037',
}

function toEntry(coin: string): ExchangeMarketEntry {
  const logo = (name: string) => `${apiConfig.popularize}/static/${name.toLowerCase()}.png`
  return {
    leftCoin: `ZORB.${coin}`,
    rightCoin: 'ZORB.USDT',
    status: '01',
    baseCoinLogo: logo('USDT'),
    quoteCoinLogo: logo(coin),
  }
}

function isMarketNews(data: unknown): data is MarketNews {
  const { market } = fieldsOf(data)
  return typeof market === 'object' && market !== null
}

/** What cannot be stored is asked for again at the next start. */
function store(records: Readonly<Record<string, unknown>>): void {
  try {
    for (const [name, value] of Object.entries(records)) storage.set(name, value)
  } catch (error) {
    console.warn(error)
  }
}

/** Both answer the list after the reply: the new one, or the stored one. Without a reply they fail. */
export const ZorbDexMethod = {
  /** `since` is the update time of the stored list. Without it the whole list comes. */
  async getExchangeMarket(since = ''): Promise<ExchangeMarket> {
    const outcome = await askOpenly('/api/market/exchange', { appVersion: '1.1.1', lastUpdateTime: since })
    const news = isDone(outcome) && isMarketNews(outcome.data) ? outcome.data : builtIn
    const { market: exchangeMarket, lastUpdateTime: lastTime } = news
    if (Object.keys(exchangeMarket).length === 0) {
      store({ lastTime })
      return storage.get('exchangeMarket', {})
    }
    // In this order: a time without its list would keep that list away.
    store({ exchangeMarket, lastTime })
    return exchangeMarket
  },

  async getifTrade(): Promise<readonly GatewayTradePair[]> {
    const btsAccount = storage.get('currentAccount', '')
    // The services want this very text, not that of the session.
    const outcome = await askOpenly(apiConfig.WALLET_ASSET, { btsAccount, token: 'token' })
    // Here success may be the number 1, which other services never say.
    const ifTrade = 'code' in outcome && outcome.code === '1' ? outcome.reply['data'] : undefined
    if (!Array.isArray(ifTrade)) return storage.get('ifTrade', [])
    store({ ifTrade })
    return ifTrade
  },
}

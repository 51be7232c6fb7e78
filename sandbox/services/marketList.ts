/*
 * Builds the app's market tabs from pairs of symbols, once, when the module is loaded.
 */
import { coinOf } from './gateway/tradePairs.ts'

/**
 * "ZORB.BCH/ZORB.USDT" gives the left coin "ZORB.BCH" with the logo "/static/bch.png" as quote,
 * and "ZORB.USDT" with "/static/usdt.png" as base.
 */
function market(pair: string) {
  const [leftCoin = '', rightCoin = ''] = pair.split('/')
  const logo = (symbol: string) => `/static/${coinOf(symbol).toLowerCase()}.png`
  return { leftCoin, rightCoin, status: '01', baseCoinLogo: logo(rightCoin), quoteCoinLogo: logo(leftCoin) }
}

/**
 * Shown under Hot and again at the head of the USDT tab, so each pair here must end in ZORB.USDT.
 */
const hot = [
  'ZORB.BCH/ZORB.USDT',
  'ZORB.BTC/ZORB.USDT',
  'BTS/ZORB.USDT',
  'ZORB.ETC/ZORB.USDT',
  'ZORB.ETH/ZORB.USDT',
  'HARBORGOLD/ZORB.USDT',
  'ZORB.LTC/ZORB.USDT',
  'ZORB.ZTK/ZORB.USDT',
]

/** The markets that the app offers, by tab. `lastUpdateTime` runs from the year to the second. */
export const marketList = {
  lastUpdateTime: '20190304083000',
  market: {
    Hot: hot.map(market),
    USDT: [
      ...hot,
      'ZORB.ZDV/ZORB.USDT',
      'ZORB.RMC/ZORB.USDT',
      'CNY/ZORB.USDT',
      'TIDETICKET/ZORB.USDT',
      'HARBORICE/ZORB.USDT',
      // Without trades and orders.
      'NORATE/ZORB.USDT',
    ].map(market),
    BTC: ['ZORB.ETH/ZORB.BTC', 'ZORB.BCH/ZORB.BTC', 'ZORB.ZTK/ZORB.BTC'].map(market),
    ETH: ['ZORB.ETC/ZORB.ETH', 'ZORB.ZTK/ZORB.ETH'].map(market),
    BTS: ['CNY/BTS', 'ZORB.ZTK/BTS', 'BTS/HARBORICE'].map(market),
  },
}

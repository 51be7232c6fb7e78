/*
 * Checks that a market names two different assets of the chain.
 */
import { first } from '../chain/lookups.ts'
import type { Endpoints } from './endpoint.ts'
import { Refusal } from './Refusal.ts'

export const marketEndpoints: Endpoints = {
  /** Whether the account may place an order in this market: "ZORB.BTC/ZORB.USDT". */
  'GET /api/marketorderlimit/isCreateOrder': {
    form: 'plain',
    answer({ fields }, { chain }) {
      const symbols = fields.text('market').split('/')
      const assets = symbols.map(symbol => first(chain.objects.all('1.3'), asset => asset.symbol === symbol))
      // An unknown symbol has become undefined by now and is refused, as are "ZORB.BTC" alone and
      // a pair of the same asset twice.
      if (assets.length !== 2 || assets.includes(undefined) || assets[0] === assets[1])
        throw new Refusal('market must name two assets: quote/base')
      return true
    },
  },
}

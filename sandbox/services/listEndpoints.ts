/*
 * Serves the app's language, version, markets and trade pairs. Three of the answers depend on what
 * the request sends, and two refuse values they do not know.
 */
import { languageOf } from '../language.ts'
import { appVersion } from './appVersion.ts'
import { always, type Endpoints } from './endpoint.ts'
import { tradePairs } from './gateway/tradePairs.ts'
import { marketList } from './marketList.ts'
import { Refusal } from './Refusal.ts'

/** Settings and lists that the app reads when it starts. */
export const listEndpoints: Endpoints = {
  'GET /api/language/default': {
    form: 'bare',
    isOpen: always,
    answer: ({ request }) => languageOf(request),
  },
  'GET /api/appVersion/currentVersion': {
    form: 'bare',
    isOpen: always,
    answer({ request }) {
      const version = appVersion(request.query['deviceOS'])
      if (!version) throw new Refusal('deviceOS is 01 or 02.')
      return version
    },
  },
  'GET /api/market/exchange': {
    form: 'bare',
    isOpen: always,
    answer({ request }) {
      const { lastUpdateTime, market } = marketList
      // Comparing as text works because both times have 14 digits, from the year down. A request
      // without a time counts as older and gets the markets; one with the current time gets an
      // empty object.
      const isNews = (request.query['lastUpdateTime'] ?? '') < lastUpdateTime
      return { market: isNews ? market : {}, lastUpdateTime }
    },
  },
  'GET /api/wallet/asset': {
    form: 'bare',
    isOpen: always,
    answer({ fields }) {
      // The parameter must be the literal word "token".
      if (fields.value('token') !== 'token') throw new Refusal('token must be "token"')
      return tradePairs
    },
  },
}

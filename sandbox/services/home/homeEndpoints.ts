/*
 * Answers the home page's requests for earnings, mining figures and announcements, all of them
 * open to visitors without a session. The figures are constants, while dates are worked out from
 * the office's clock at each request, so that they stay recent. Texts are chosen by the language
 * of the request.
 */
import { languageOf } from '../../language.ts'
import { noArticle } from '../../texts.ts'
import { always, type Endpoints, segmentOf } from '../endpoint.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime } from '../serviceTime.ts'
import { articles } from './articles.ts'

/**
 * In milliseconds, like the clock.
 */
const day = 24 * 3_600_000

/** Earnings of the platform, in BTC where no asset is named. */
const today = {
  yestDayPlatBtc: 0.03817254,
  yestDayFeeBtc: 0.01240986,
  detail: [
    { holdtokenAsset: 'ZORB.ZTK', totalEarn: 0.02104117, allotEarn: 0.01683294 },
    { holdtokenAsset: 'ZORB.ZTK1', totalEarn: 0.00918306, allotEarn: 0.00734645 },
    { holdtokenAsset: 'ZORB.ZTK2', totalEarn: 0.00410925, allotEarn: 0.0032874 },
    { holdtokenAsset: 'ZORB.ZDV', totalEarn: 0.00383906, allotEarn: 0.00307125 },
    { holdtokenAsset: 'ZORB.RMC', totalEarn: 0, allotEarn: 0 },
  ],
}
/**
 * In both objects `yestDayPlatBtc` is the sum of the `totalEarn` values, and each `allotEarn` is
 * four fifths of its `totalEarn`, to eight decimals. Change them together.
 */
const yesterday = {
  yestDayPlatBtc: 0.04126901,
  yestDayFeeBtc: 0.01398215,
  detail: [
    { holdtokenAsset: 'ZORB.ZTK', totalEarn: 0.0227485, allotEarn: 0.0181988 },
    { holdtokenAsset: 'ZORB.ZTK1', totalEarn: 0.00992833, allotEarn: 0.00794266 },
    { holdtokenAsset: 'ZORB.ZTK2', totalEarn: 0.00444276, allotEarn: 0.00355421 },
    { holdtokenAsset: 'ZORB.ZDV', totalEarn: 0.00414942, allotEarn: 0.00331954 },
    { holdtokenAsset: 'ZORB.RMC', totalEarn: 0, allotEarn: 0 },
  ],
}

/** The latest day first. */
const mining = [
  { priceEth: 3442.18, ethAmount: 1.84, miningEarn: 1284.5 },
  { priceEth: 3401.77, ethAmount: 1.79, miningEarn: 1251.36 },
  { priceEth: 3456.02, ethAmount: 2.03, miningEarn: 1402.11 },
  { priceEth: 3389.5, ethAmount: 0, miningEarn: 0 },
  { priceEth: 3368.94, ethAmount: 1.66, miningEarn: 1170.08 },
]

/** Figures and announcements of the home page, which every visitor reads. */
export const homeEndpoints: Endpoints = {
  'GET /api/report/holdToken/collect': {
    form: 'plain',
    isOpen: always,
    // Both figures come from the field `yestDayPlatBtc`, once from each day's object.
    answer: () => ({ todayEarnBtc: today.yestDayPlatBtc, yestDayEarnBtc: yesterday.yestDayPlatBtc }),
  },
  'GET /api/report/earn': {
    form: 'plain',
    isOpen: always,
    answer: () => ({ mintPreEarn: mining[0]?.miningEarn, mintAsset: 'ZORB.ZTK' }),
  },
  'GET /api/report/holdToken/holdTokenToday': { form: 'plain', isOpen: always, answer: () => today },
  'GET /api/report/holdToken/dayDetail': { form: 'plain', isOpen: always, answer: () => yesterday },
  'GET /api/report/mint/dayDetail': {
    form: 'plain',
    isOpen: always,
    // The first row is dated one day back and the fifth five days back, so today has no row. The
    // first ten characters of the time are its date.
    answer: (_, { clock }) =>
      mining.map((row, at) => ({ miningDate: serviceTime(clock.now() - (at + 1) * day).slice(0, 10), ...row })),
  },

  'GET /api/sysArticle/announcement': {
    form: 'plain',
    isOpen: always,
    // Descriptions are left out: the app gets them from the endpoint below, by id.
    answer: ({ request }) => articles.map(({ id, title }) => ({ id, title: title[languageOf(request)] })),
  },
  'GET /api/sysArticle/*': {
    form: 'plain',
    isOpen: always,
    // Ids are compared as text, so "01046" finds nothing and is refused. With the clock at
    // "2026-03-16 18:00:00", an article of 20 hours ago gets "2026-03-15 22:00:00".
    answer(call, { clock }) {
      const article = articles.find(({ id }) => String(id) === segmentOf(call))
      if (!article) throw new Refusal(noArticle)
      const { hoursAgo, description } = article
      return {
        publishDate: serviceTime(clock.now() - hoursAgo * 3_600_000),
        description: description[languageOf(call.request)],
      }
    },
  },
}

import type { Endpoint, Endpoints } from '../endpoint.ts'
import { accountRead } from '../products/endpoints.ts'
import { pageOf } from '../products/pageOf.ts'
import { serviceTime } from '../serviceTime.ts'

const day = 86_400_000

export const earningsEndpoints: Endpoints = {
  'GET /api/marketminingearn/list': daily(27, date => ({
    miningEarnTime: timeOn(date),
    miningEarn: amountOn(date, 12, 5),
    miningAsset: 'ZORB.ZTK',
  })),
  'GET /api/marketHoldtokenEarn/list': daily(22, date => ({
    earnDate: timeOn(date),
    holdEarn: amountOn(date, 0.0004, 8),
    earnAsset: 'ZORB.BTC',
  })),
  'GET /api/marketSuperiorEarn/list': daily(9, date => ({
    customerName: 'pebble-3',
    myEarn: amountOn(date, 0.6, 5),
    miningTime: timeOn(date),
    customerEarn: amountOn(date, 6, 5),
    miningAsset: 'ZORB.ZTK',
  })),
  // Includes rows without a commission, which the app hides.
  'GET /api/fund/commission/list': daily(24, date => ({
    customerName: 'pebble-3',
    fundName: 'ZTK-30',
    startDate: timeOn(date - 30),
    endDate: timeOn(date),
    commEarn: date % 3 === 0 ? 0 : amountOn(date, 1.6, 5),
    fundUnit: 1_000,
    totalAmount: 1_032,
  })),
}

/** Lists a row for each of the last days, newest first. Only harbor-7 has earnings. */
function daily(days: number, row: (date: number) => object): Endpoint {
  return accountRead(({ account, fields }, { clock }) => {
    const today = Math.floor(clock.now() / day)
    const rows = Array.from({ length: account === 'harbor-7' ? days : 0 }, (_, at) => row(today - 1 - at))
    return pageOf(rows, fields)
  })
}

/** `date`: days since 1970. */
function timeOn(date: number): string {
  return serviceTime(date * day + 600_000)
}

/** Returns an amount that differs from day to day. */
function amountOn(date: number, usual: number, decimals: number): number {
  return Number((usual * (1 + Math.sin(date) / 4)).toFixed(decimals))
}

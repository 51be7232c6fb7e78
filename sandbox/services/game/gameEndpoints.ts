import { always, type Endpoint, type Endpoints } from '../endpoint.ts'
import { accountChange, accountRead } from '../products/endpoints.ts'
import { pageOf } from '../products/pageOf.ts'
import { payToChain } from '../products/payOut.ts'
import { readAmount } from '../products/readAmount.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime } from '../serviceTime.ts'
import type { Game } from './Game.ts'
import { movementType } from './seed.ts'

const usdt = 'ZORB.USDT'
/** Price and rates of both periods. */
const tick: Endpoint = {
  form: 'plain',
  isOpen: always,
  answer(_, { game }) {
    const { price, change } = game.price.quote()
    const [one, five] = [game.nextRates(1), game.nextRates(5)]
    return {
      price,
      change,
      changeRate: change / (price - change),
      upEarnRate1: one.upEarnRate,
      downEarnRate1: one.downEarnRate,
      upRate1: one.upRate,
      downRate1: one.downRate,
      upEarnRate5: five.upEarnRate,
      downEarnRate5: five.downEarnRate,
      upRate5: five.upRate,
      downRate5: five.downRate,
    }
  },
}

export const gameEndpoints: Endpoints = {
  'GET /api/game/getServerTime': { form: 'plain', isOpen: always, answer: (_, { clock }) => clock.now() },
  'GET /api/game/tick/btcusdt/1min': tick,
  'GET /api/game/tick/btcusdt/5min': tick,

  'GET /api/game/account': accountRead(({ account }, { game }) => ({
    assetSymbol: usdt,
    balance: game.wallet.balanceOf(account, usdt).toNumber(),
  })),
  'POST /api/game/withdrawApply': accountChange('btsAccount', (call, office) => {
    const kind = { type: movementType.withdrawal, orderNo: '' }
    payToChain(call, office, { wallet: office.game.wallet, symbol: usdt, value: call.fields.value('amount'), kind })
    return null
  }),

  'POST /api/game/submitOrder': accountChange('btsAccount', ({ account, fields }, { game }) => {
    const [type, guess] = [fields.text('type'), fields.value('guess')]
    if (!['1min', '5min'].includes(type) || (guess !== 0 && guess !== 1) || fields.value('symbol') !== 'btcusdt')
      throw new Refusal('symbol is btcusdt, type 1min or 5min, guess 0 or 1')
    const period = type === '1min' ? 1 : 5
    game.place({ account, rises: guess === 0, period, amount: readAmount(fields.value('amount')) })
    return null
  }),
  'GET /api/game/trade/current': bets('waiting'),
  'GET /api/game/trade/holder': bets('running'),
  'GET /api/game/trade/history': accountRead(({ account, fields }, { game }) => {
    const { list, ...page } = pageOf(game.betsOf(account, 'over'), fields)
    return { ...page, list: list.map(bet => game.orderOf(bet)) }
  }),
  'GET /api/game/notify': accountRead(({ account }, { game }) =>
    game.takeNews(account).map(bet => {
      const { orderNo, earn, amount } = game.orderOf(bet)
      return { orderNo, earn, amount }
    }),
  ),

  'GET /api/game/account/transList': accountRead(({ account, fields }, { game }) => {
    const rows = game.wallet.movementsOf(account).map(({ time, symbol, amount, kind }) => ({
      transDate: serviceTime(time),
      balance: amount.toNumber(),
      remarks: kind.orderNo,
      assetName: symbol,
      transType: kind.type,
    }))
    return pageOf(rows, fields)
  }),
}

function bets(phase: Parameters<Game['betsOf']>[1]): Endpoint {
  return accountRead(({ account }, { game }) => game.betsOf(account, phase).map(bet => game.orderOf(bet)))
}

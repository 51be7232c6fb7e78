import { first } from '../../chain/lookups.ts'
import { serviceAccount } from '../../chain/seed.ts'
import { isAddress } from '../../desk/addresses.ts'
import { gatewayRecord } from '../../desk/gatewayRecord.ts'
import { pay } from '../../desk/pay.ts'
import type { Movement } from '../../desk/payment.ts'
import type { Call, Endpoints } from '../endpoint.ts'
import { accountRead } from '../products/endpoints.ts'
import { Refusal } from '../Refusal.ts'
import { depositClosed } from './texts.ts'
import { coinOf, tradePairs } from './tradePairs.ts'

/** Deposits from outside the chain, and withdrawals. */
export const gatewayEndpoints: Endpoints = {
  'GET /api/wallet/getRechargeAddress': accountRead(({ account, fields }, office) => {
    const { coinType, openRecharge, rechargeMinAmount } = pairOf(fields.text('tradePairId'))
    const symbol = coinType.toUpperCase()
    const coin = coinOf(symbol)
    if (!openRecharge) throw new Refusal(depositClosed(coin))
    return office.depositAddresses.open(coin, `gateway ${account}`, amount => {
      if (amount < rechargeMinAmount) throw new Error(`less than the minimum of ${rechargeMinAmount} ${coin}`)
      pay(office.chain, { from: serviceAccount, to: account, amount: [amount, symbol] })
      const text = String(amount)
      office.deposits.push({ account, coin, amount: text, received: text, time: office.clock.now() })
    })
  }),

  'GET /api/wallet/latelyRecharge': accountRead((call, { deposits }) => records(deposits, call)),
  'GET /api/wallet/latelyWithdraw': accountRead((call, { payouts }) => records(payouts, call)),

  'GET /api/wallet/address/validator': {
    form: 'plain',
    answer({ fields }) {
      const { coinType } = pairOf(fields.text('tradePairId'))
      return isAddress(coinOf(coinType.toUpperCase()), String(fields.value('address')))
    },
  },

  /** Whether the account can withdraw to this address without a code. */
  'GET /api/wallet/valAddressUse': accountRead(({ account, fields }, { payouts }) => {
    const outAddress = fields.text('outAddress')
    return payouts.some(payout => payout.account === account && payout.address === outAddress)
  }),

  'GET /api/accountlimit/isWithdraw': accountRead(({ fields }, { chain }) => {
    if (fields.value('transType') !== '01') throw new Refusal('transType must be 01')
    const symbol = fields.text('symbol')
    if (!first(chain.objects.all('1.3'), asset => asset.symbol === symbol)) throw new Refusal(`no asset ${symbol}`)
    return true
  }),
}

function pairOf(id: string) {
  const pair = tradePairs.find(({ tradePairId }) => String(tradePairId) === id)
  if (!pair) throw new Refusal(`no trade pair ${id}`)
  return pair
}

/** Returns the account's movements, newest first. */
function records(movements: readonly Movement[], { account, request }: Call) {
  return movements
    .filter(movement => movement.account === account)
    .map(movement => ({ ...gatewayRecord(movement, request), coinType: movement.coin }))
    .reverse()
}

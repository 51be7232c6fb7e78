import Big from 'big.js'
import { inWholeUnits } from '../chain/lookups.ts'
import { isAddress } from '../desk/addresses.ts'
import type { DeskRow } from '../desk/payment.ts'
import { coins } from './coins.ts'

/** KVQ to the intermediate account of a coin. The memo is the coin and an address: "QC:Q1abc". */
export const withdrawKvq: DeskRow = ({ payer, payee, amount, memo }, { chain, partner }) => {
  const coin = coins.find(({ intermediateAccount }) => intermediateAccount === payee)
  if (!coin) return false
  const [coinType, address = ''] = memo.split(':')
  const { symbol, whole } = inWholeUnits(chain.objects, amount)
  if (symbol !== 'KVQ') throw new Error(`${payee} takes KVQ, not ${symbol}`)
  if (coinType !== coin.coinType) throw new Error(`${payee} pays out ${coin.coinType}, but the memo names ${coinType}`)
  if (!isAddress(coinType, address)) throw new Error(`"${address}" is no address for ${coinType}`)
  const exchanged = whole.div(coin.tradeRate)
  if (exchanged.lt(coin.lowerLimit)) throw new Error(`less than the minimum of ${coin.lowerLimit} ${coinType}`)
  const fee = coin.gateFeeType === '2' ? coin.gateFee : whole.times(coin.gateFee)
  partner.exchange.payouts.push({
    account: payer,
    coin: coinType,
    address,
    amount: whole.toFixed(),
    received: exchanged.minus(fee).round(8, Big.roundDown).toFixed(),
    time: partner.exchange.clock.now(),
  })
  return true
}

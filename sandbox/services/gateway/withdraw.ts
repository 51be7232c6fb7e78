/*
 * Turns a payment with a withdrawal memo into an entry in the office's list of payouts. A first
 * withdrawal to an address takes a memo that was issued to the payer. The entry it leaves is what
 * later lets the same account use the short memo. Both ways end in `payOut`, which checks the
 * coin, the address and the minimum before it records anything.
 */
import Big from 'big.js'
import { inWholeUnits } from '../../chain/lookups.ts'
import { serviceAccount } from '../../chain/seed.ts'
import { isAddress } from '../../desk/addresses.ts'
import type { DeskRow, Payment, Recipients } from '../../desk/payment.ts'
import { coinOf, tradePairs } from './tradePairs.ts'

/** The memo of a withdrawal to a new address: "03|BTC|1abc". */
export const withdrawWithCode: DeskRow = (payment, recipients) => {
  const { withdrawalMemos } = recipients.services.office
  const { payer, memo } = payment
  const index = withdrawalMemos.findIndex(issued => issued.account === payer && issued.memo === memo)
  if (index < 0) throw new Error(`${payer} has no such memo, or has used it`)
  // A memo works once: a second payment with it finds no entry and is refused.
  withdrawalMemos.splice(index, 1)
  // Cuts "03|BTC|1abc" to "BTC|1abc", the form that `payOut` splits.
  payOut(payment, memo.slice('03|'.length), recipients)
  return true
}

/** The memo of a withdrawal to an address that this account has withdrawn to before: "BTC|1abc". */
export const withdrawToKnownAddress: DeskRow = (payment, recipients) => {
  const { payer, payee, memo } = payment
  const [coin = '', address] = memo.split('|')
  if (payee !== serviceAccount || !pairOf(coin)) return false
  const { payouts } = recipients.services.office
  if (!payouts.some(payout => payout.account === payer && payout.address === address))
    throw new Error(`${payer} needs a code for its first withdrawal to this address`)
  payOut(payment, memo, recipients)
  return true
}

/**
 * Upper case comes first because `coinOf` strips the prefix in capitals: "zorb.btc" becomes
 * "ZORB.BTC", then "BTC".
 */
function pairOf(coin: string) {
  return tradePairs.find(({ coinType }) => coinOf(coinType.toUpperCase()) === coin)
}

function payOut({ payer, amount }: Payment, target: string, { chain, services }: Recipients): void {
  const [coin = '', address = ''] = target.split('|')
  const { symbol, whole } = inWholeUnits(chain.objects, amount)
  const pair = pairOf(coin)
  if (coinOf(symbol) !== coin) throw new Error(`the memo names ${coin}, but the payment is in ${symbol}`)
  if (!pair?.openWithdraw) throw new Error(`${symbol} cannot be withdrawn`)
  if (!isAddress(coin, address)) throw new Error(`"${address}" is no address for ${coin}`)
  if (whole.lt(pair.withdrawMinAmount)) throw new Error(`less than the minimum of ${pair.withdrawMinAmount} ${coin}`)
  // With a fee of 0.01, a payment of 2 coins costs 0.02 if the type is 1, else 0.01.
  const fee = pair.gateFeeType === 1 ? whole.times(pair.gateFee) : new Big(pair.gateFee)
  services.office.payouts.push({
    account: payer,
    coin,
    address,
    amount: whole.toFixed(),
    received: whole.minus(fee).toFixed(),
    time: services.office.clock.now(),
  })
}

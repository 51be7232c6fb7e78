import { type GatewayFee, gatewayFeeFor, gatewayFeeText } from '@domain/money/gatewayFee'
import Big from 'big.js'
import { FinalError } from './operations'
import { text } from './text'

/** What an amount brings by the terms of a service. */
export interface Terms {
  /** What arrives, in whole units of the coin that is paid out. */
  readonly arrives: Big
  /** A sentence for each term that can change: "The fee is now 0.015 BTC." */
  readonly sentences: readonly string[]
}

/** The share of what was promised that may be lost: some rates move all the time. */
const TOLERATED = 0.01

/**
 * The last check of a payment whose rate or fee the service can change. Throws if less arrives by the terms that hold now than by
 * those that the form showed at the tap. The error says what has changed.
 */
export function requireTerms(shown: Terms, now: Terms): void {
  // A fee that cannot be read any more can be any fee.
  if (now.sentences.length < shown.sentences.length) throw new FinalError(text('app.service_unreadable'))
  const loss = shown.arrives.minus(now.arrives)
  if (loss.lte(0) || loss.lte(shown.arrives.times(TOLERATED))) return
  throw new FinalError(now.sentences.filter(sentence => !shown.sentences.includes(sentence)).join(' '))
}

/** Returns the terms of a withdrawal to an address outside the chain. `coin` names the unit of amount and fee. */
export function withdrawalTerms(amount: string, gatewayFee: GatewayFee, coin: string): Terms {
  const fee = gatewayFeeText(gatewayFee, coin)
  return {
    arrives: new Big(amount).minus(gatewayFeeFor(amount, gatewayFee)),
    sentences: fee === undefined ? [] : [text('transaction.fee_now', { fee })],
  }
}

import { queryClient } from '@core/queryClient'
import { UserError } from '@core/UserError'
import { partnerFee } from '@domain/money/gatewayFee'
import { plainNumber } from '@domain/money/plainNumber'
import type { Terms } from '@domain/transactions/requireTerms'
import { queryOptions } from '@tanstack/react-query'
import Big from 'big.js'
import { text } from '../text'
import { type KvqCoin, type PartnerGateInfo, type PartnerRateEntry, partnerGateway } from './partnerGateway'
import { ratesQuery } from './ratesQuery'

/** The terms on which the partner pays out a coin for KVQ. */
export interface KvqTerms {
  readonly rate: PartnerRateEntry
  readonly gate: PartnerGateInfo
}

export const gateQuery = (coin: KvqCoin) =>
  queryOptions({ queryKey: ['partner', 'gateInfo', coin], queryFn: () => partnerGateway.gateInfo(coin) })

/** Reads the terms afresh, also for the screen. Throws if there are none. */
export async function readKvqTerms(coin: KvqCoin): Promise<KvqTerms> {
  const [rates, gate] = await Promise.all([queryClient.fetchQuery(ratesQuery), queryClient.fetchQuery(gateQuery(coin))])
  const rate = rates.get(coin)
  if (!rate) throw new UserError(text('app.service_refused'))
  // Each coin has an account of its own. The partner could not assign a payment to another one.
  if (gate.coinType !== coin) throw new UserError(text('app.service_unreadable'))
  return { rate, gate }
}

/** Returns the rate as the form shows it: "1 USDT = 6.9 KVQ". */
export function rateText({ coinType, tradeRate }: PartnerRateEntry): string {
  return `1 ${coinType} = ${plainNumber(tradeRate)} KVQ`
}

/** Returns what an amount of KVQ brings. */
export function payoutOf(amount: string, { rate, gate }: KvqTerms): Terms {
  const fee = partnerFee(gate, amount)
  return {
    arrives: new Big(amount).div(rate.tradeRate).minus(fee ?? 0),
    sentences: [
      text('transaction.rate_now', { rate: rateText(rate) }),
      ...(fee === undefined ? [] : [text('transaction.fee_now', { fee: `${fee} ${rate.coinType}` })]),
    ],
  }
}

import { baseUrl } from '@core/config'
import { type Query, requestJson, type ServicePath, serviceUrl } from '@core/http'
import { checked, decimal, listOf, numeric, orNull, type Schema, textual } from '@core/schema'
import { shownTime } from '@domain/services/serviceTime'
import * as v from 'valibot'

/** Coins that buy KVQ, and that KVQ is paid out in. */
export const kvqCoins = ['QC', 'USDT'] as const
export type KvqCoin = (typeof kvqCoins)[number]

const partnerRateEntry = v.object({
  coinType: v.string(),
  /** Price of one coin in KVQ. */
  tradeRate: v.pipe(numeric, v.gtValue(0)),
  /** The smallest withdrawal, in coins. */
  lowerLimit: orNull(decimal),
})
export type PartnerRateEntry = Readonly<v.InferOutput<typeof partnerRateEntry>>
const rateList = v.object({ data: v.object({ withdraw: v.nonNullish(listOf(partnerRateEntry)) }) })

const partnerGateInfo = v.object({
  coinType: v.string(),
  /** Receives the KVQ of withdrawals in this coin. */
  intermediateAccount: v.pipe(v.string(), v.nonEmpty()),
  /** "2": the fee is an amount in coins, else a share. */
  gateFeeType: v.nullish(textual, ''),
  gateFee: orNull(decimal),
})
export type PartnerGateInfo = Readonly<v.InferOutput<typeof partnerGateInfo>>

/** A deposit or withdrawal, in the words of the partner. */
const gatewayRecord = v.object({
  amount: v.nullish(textual, ''),
  status: v.nullish(textual, ''),
  createDate: shownTime,
})
export type GatewayRecord = Readonly<v.InferOutput<typeof gatewayRecord>>
export const recordList = v.nonNullish(listOf(gatewayRecord))

/** The partner's exchange between KVQ and coins outside the chain. All calls throw if there is no readable reply. */
export const partnerGateway = {
  /** Returns the rates by coin. */
  async rates(): Promise<ReadonlyMap<string, PartnerRateEntry>> {
    const { data } = await ask('/api/exchange/list', rateList)
    return new Map(data.withdraw.map(entry => [entry.coinType, entry]))
  },

  /** Returns where to send this coin for KVQ in this account. */
  async depositAddress(account: string, coin: KvqCoin): Promise<string> {
    const reply = v.object({ data: v.object({ inputAddress: v.pipe(v.string(), v.nonEmpty()) }) })
    // The partner wants a POST, and refuses a body.
    const { data } = await ask(['/api/exchange/getAddress', account, coin, 'KVQ'], reply, {}, 'POST')
    return data.inputAddress
  },

  async gateInfo(coin: KvqCoin): Promise<PartnerGateInfo> {
    return (await ask(['/api/exchange/rate/KVQ', coin], v.object({ data: partnerGateInfo }))).data
  },

  async isAddress(address: string, coin: KvqCoin): Promise<boolean> {
    const reply = v.object({ data: v.object({ isValid: v.nullish(v.boolean(), false) }) })
    return (await ask(['/api/exchange', coin, 'address-validator'], reply, { address })).data.isValid
  },

  /** Returns the rows of a ledger. */
  records(path: string, rows: Schema<readonly GatewayRecord[]>, query: Query): Promise<readonly GatewayRecord[]> {
    return ask(path, rows, query)
  },
}

async function ask<Reply>(path: ServicePath, reply: Schema<Reply>, query?: Query, method = 'GET'): Promise<Reply> {
  const answer = await requestJson(serviceUrl(baseUrl, path, query), {
    method,
    headers: { Accept: 'application/json' },
    cache: 'no-store',
    referrerPolicy: 'no-referrer',
  })
  return checked(reply, answer, typeof path === 'string' ? path : path[0])
}

import { apiConfig } from '@core/config'
import { textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import * as v from 'valibot'

export const cardInfo = v.object({
  /** Review of the holder's documents. "01": under review, "03": approved, "04": refused. */
  cardHolderStatus: v.nullish(textual, ''),
  /** Status of an approved holder's card. "": is being made, "02": can be activated, "03": is being activated, "04": active. */
  status: v.nullish(textual, ''),
  cardNo: v.nullish(textual, ''),
  /** A PNG as base64. */
  cardImg: v.nullish(textual, ''),
  /** Balance in ZTK. */
  assetBalance: v.nullish(textual, ''),
})
export type CardInfo = Readonly<v.InferOutput<typeof cardInfo>>

export const cardRecord: Endpoint<CardInfo> = { path: apiConfig.creditCardInfo, data: cardInfo, code1Only: true }

export type CardState =
  | 'apply'
  | 'applying'
  | 'loading'
  | 'failed'
  | 'checking'
  | 'refused'
  | 'making'
  | 'activate'
  | 'active'
  | 'activating'
  | 'unknown'

/** Codes from before the review of the documents. "02" means that the card's record decides. */
const applications: Readonly<Record<string, CardState>> = { '': 'apply', '01': 'applying', '06': 'applying' }
const holders: Readonly<Record<string, CardState>> = { '01': 'checking', '04': 'refused' }
const cards: Readonly<Record<string, CardState>> = {
  '': 'making',
  '02': 'activate',
  '03': 'activating',
  '04': 'active',
}

/**
 * Returns 'unknown' for codes that are not in these tables. `application`: its status. The last known record of the card
 * counts, also if it could not be read again.
 */
export function cardState(
  application: string,
  { data, outcome }: Pick<ServiceRead<CardInfo>, 'data' | 'outcome'>,
): CardState {
  if (application !== '02') return applications[application] ?? 'unknown'
  if (!data) return outcome ? 'failed' : 'loading'
  const { cardHolderStatus, status } = data
  return (cardHolderStatus === '03' ? cards[status] : holders[cardHolderStatus]) ?? 'unknown'
}

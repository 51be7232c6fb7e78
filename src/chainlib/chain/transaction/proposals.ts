import { ChainConfig } from '../../ChainConfig'
import { type OperationName, operationNames } from '../../serializer/ChainTypes'
import type { OperationPair } from '../../serializer/records/operations'
import type { SerializerType } from '../../serializer/Serializer'
import { member } from '../../serializer/Serializer'
import { time_point_sec } from '../../serializer/types/scalars'
import type { WireOperation } from '../ChainNode'
import { chainClock } from '../chainClock'
import { isPair } from './toWire'

const DAY = 24 * 60 * 60
const HOUR = 60 * 60

/** Field with the account that executes an operation. If it is the committee, the proposal needs a review. */
const actingField: Readonly<Partial<Record<OperationName, string>>> = {
  transfer: 'from',
  account_update: 'account',
  asset_settle: 'account',
  asset_create: 'issuer',
  asset_update: 'issuer',
  asset_update_bitasset: 'issuer',
  asset_update_feed_producers: 'issuer',
  asset_issue: 'issuer',
  asset_global_settle: 'issuer',
  asset_claim_fees: 'issuer',
  asset_reserve: 'payer',
  asset_fund_fee_pool: 'from_account',
  proposal_create: 'fee_paying_account',
  proposal_update: 'fee_paying_account',
  proposal_delete: 'fee_paying_account',
}

/** Minimum review period of a committee proposal, in seconds. */
let committee_min_review: number | undefined

export function setCommitteeReview(seconds: number): void {
  committee_min_review = seconds
}

/** Returns the proposal with its expiration time, and with its review period if it needs one. */
export function completeProposal(proposal: object): object {
  const proposed = proposedIn(proposal)
  const base = chainClock.baseSeconds()
  const end = secondsOf(member(proposal, 'expiration_time')) || base + ChainConfig.expire_in_secs_proposal
  const changesParameters = proposed.some(([id]) => operationNames[id] === 'committee_member_update_global_parameters')
  if (!changesParameters && !proposed.some(isByCommittee)) return { ...proposal, expiration_time: end }

  if (committee_min_review === undefined) {
    throw new Error('The review period of the committee is not known yet: call update_head_block first')
  }
  const extra = changesParameters ? 13 * DAY : 0
  const review_period_seconds = extra + Math.max(committee_min_review, DAY)
  // A proposal that expires during its review is never executed.
  const expiration_time = Math.max(end + HOUR + extra, base + review_period_seconds + HOUR)
  return { ...proposal, review_period_seconds, expiration_time }
}

/** Returns the operations in a proposal, and an empty list for any other operation. */
export function proposedIn(fields: object): readonly WireOperation[] {
  const wrappers = member(fields, 'proposed_ops')
  if (!Array.isArray(wrappers)) return []
  return wrappers.map(wrapper => member(wrapper, 'op')).filter(isPair)
}

function isByCommittee([id, fields]: OperationPair): boolean {
  const name = operationNames[id]
  const acting = name && actingField[name]
  // The committee is account 1.2.0, written as id or as instance number.
  return acting !== undefined && /^(1\.2\.)?0$/.test(String(member(fields, acting)))
}

function secondsOf(time: unknown): number {
  const type: SerializerType = time_point_sec
  return time === undefined ? 0 : Number(type.fromObject(time))
}

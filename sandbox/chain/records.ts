import type {
  AccountBalance,
  AssetAmount,
  AssetDynamicData,
  Authority,
  BalanceObject,
  CallOrderObject,
  ChainAsset,
  ChainObject,
  DynamicGlobalProperties,
  GlobalProperties,
  HistoryEntry,
  LimitOrderObject,
  NodeAmount,
  PriceFeed,
  PriceRatio,
  VestingBalance,
} from '@chainlib/chain/objects'

export interface AccountOptions {
  readonly memo_key: string
  readonly voting_account: string
  readonly num_witness: number
  readonly num_committee: number
  readonly votes: readonly string[]
  readonly extensions: readonly never[]
}

export interface AccountRecord extends ChainObject {
  readonly name: string
  readonly owner: Authority
  readonly active: Authority
  readonly options: AccountOptions
  readonly registrar: string
  readonly referrer: string
  readonly lifetime_referrer: string
  /** 1970 for accounts that were never members, "1969-12-31T23:59:59" for lifetime members. */
  readonly membership_expiration_date: string
  readonly statistics: string
}

export interface StatisticsRecord extends ChainObject {
  readonly owner: string
  /** The newest link of the account's history, "2.9.0" if it is empty. */
  readonly most_recent_op: string
  readonly total_ops: number
}

/** An entry in an account's history: a linked list, newest first. */
export interface HistoryLink extends ChainObject {
  readonly account: string
  readonly operation_id: string
  readonly next: string
}

export interface BitassetRecord extends ChainObject {
  readonly current_feed: PriceFeed
  readonly options: {
    readonly short_backing_asset: string
    readonly feed_lifetime_sec: number
    readonly minimum_feeds: number
    readonly force_settlement_delay_sec: number
    readonly force_settlement_offset_percent: number
    readonly maximum_force_settlement_volume: number
    readonly extensions: readonly never[]
  }
  readonly is_prediction_market: boolean
  readonly settlement_price: PriceRatio
  readonly settlement_fund: NodeAmount
}

/** A balance that belongs to an address. */
export interface OlderBalance extends BalanceObject {
  readonly vesting_policy?: {
    readonly begin_balance: NodeAmount
    readonly begin_timestamp: string
    readonly vesting_duration_seconds: number
  }
}

interface SettlementRecord extends ChainObject {
  readonly owner: string
  readonly balance: AssetAmount
  readonly settlement_date: string
}

interface CommitteeMemberRecord extends ChainObject {
  readonly committee_member_account: string
  readonly vote_id: string
  readonly url: string
}

interface WitnessRecord extends ChainObject {
  readonly witness_account: string
  readonly vote_id: string
  readonly url: string
}

interface WorkerRecord extends ChainObject {
  readonly worker_account: string
  readonly vote_for: string
  readonly vote_against: string
}

interface ProposalRecord extends ChainObject {
  readonly required_active_approvals: readonly string[]
  readonly required_owner_approvals: readonly string[]
}

/** Object types by the first two numbers of their ids. */
export interface Records {
  '1.2': AccountRecord
  '1.3': ChainAsset
  '1.4': SettlementRecord
  '1.5': CommitteeMemberRecord
  '1.6': WitnessRecord
  '1.7': LimitOrderObject
  '1.8': CallOrderObject
  '1.10': ProposalRecord
  '1.11': HistoryEntry & ChainObject
  '1.13': VestingBalance
  '1.14': WorkerRecord
  '1.15': OlderBalance
  '2.0': GlobalProperties
  '2.1': DynamicGlobalProperties
  '2.3': AssetDynamicData
  '2.4': BitassetRecord
  '2.5': AccountBalance
  '2.6': StatisticsRecord
  '2.9': HistoryLink
}
export type Kind = keyof Records

/** The object, null if it does not exist, or undefined while that is not known. */
export type Answer<T> = T | null | undefined

/** An amount as the node sends it: a whole number, or decimal text if it is large. */
export type NodeAmount = number | string

export interface AssetAmount {
  readonly amount: NodeAmount
  readonly asset_id: string
}

export interface PriceRatio {
  readonly base: AssetAmount
  readonly quote: AssetAmount
}

export interface Authority {
  readonly weight_threshold: number
  readonly account_auths: readonly (readonly [account: string, weight: number])[]
  readonly key_auths: readonly (readonly [key: string, weight: number])[]
  readonly address_auths: readonly (readonly [address: string, weight: number])[]
}

export interface MemoData {
  readonly from: string
  readonly to: string
  readonly nonce: string | number
  /** The encrypted text in hex. */
  readonly message: string
}

/** Any object of the cache. The types below declare the members that the app reads. */
export interface ChainObject {
  readonly id: string
  readonly [member: string]: unknown
}

/** One entry of an account's history. */
export interface HistoryEntry {
  readonly id: string
  /** Id and fields of the operation. */
  readonly op: readonly [number, Readonly<Record<string, unknown>>]
  /** Type and value of the operation's result: nothing, the id of a new object, or an amount. */
  readonly result?: readonly [0, unknown] | readonly [1, string] | readonly [2, AssetAmount]
  readonly block_num: number
  readonly trx_in_block: number
  readonly op_in_trx: number
  readonly virtual_op: number
}

/** An account with its balances, orders and proposals. */
export interface ChainAccount extends ChainObject {
  readonly name: string
  readonly owner: Authority
  readonly active: Authority
  readonly options: {
    readonly memo_key: string
    readonly voting_account: string
    readonly num_witness: number
    readonly num_committee: number
    readonly votes: readonly string[]
    readonly extensions: readonly unknown[]
  }
  readonly registrar: string
  readonly referrer: string
  readonly lifetime_referrer: string
  readonly membership_expiration_date: string
  readonly statistics: string
  /** Ids of the account's balance objects by asset id. */
  readonly balances: Readonly<Record<string, string>>
  readonly orders: ReadonlySet<string>
  readonly call_orders: ReadonlySet<string>
  readonly proposals: ReadonlySet<string>
  readonly vesting_balances: ReadonlySet<string>
  /** Ids of the assets that the account has issued. */
  readonly assets: readonly string[]
  readonly referrer_name: string
  readonly registrar_name: string
  readonly lifetime_referrer_name: string
  /** Newest first. Undefined until the first read. */
  readonly history?: readonly HistoryEntry[]
  /** Whether the account has operations that are older than those in `history`. */
  readonly hasOlderHistory?: boolean
}

export interface PriceFeed {
  readonly settlement_price: PriceRatio
  readonly maintenance_collateral_ratio: number
  readonly maximum_short_squeeze_ratio: number
  readonly core_exchange_rate: PriceRatio
}

/** Price feed data of a market-issued asset. */
export interface BitassetData extends ChainObject {
  readonly asset_id: string
  readonly current_feed: PriceFeed
  readonly options: { readonly short_backing_asset: string; readonly [option: string]: unknown }
  readonly is_prediction_market: boolean
  readonly settlement_price: PriceRatio
  readonly settlement_fund: NodeAmount
}

export interface ChainAsset extends ChainObject {
  readonly symbol: string
  readonly precision: number
  readonly issuer: string
  readonly options: {
    readonly max_supply: NodeAmount
    readonly market_fee_percent: number
    readonly max_market_fee: NodeAmount
    readonly issuer_permissions: number
    readonly flags: number
    readonly core_exchange_rate: PriceRatio
    readonly description: string
    readonly whitelist_authorities: readonly string[]
    readonly blacklist_authorities: readonly string[]
    readonly whitelist_markets: readonly string[]
    readonly blacklist_markets: readonly string[]
    readonly extensions: unknown
  }
  readonly dynamic_asset_data_id: string
  readonly bitasset_data_id?: string
  /** Price feed data that the cache adds to a market-issued asset. */
  readonly bitasset?: BitassetData
}

export interface AssetDynamicData extends ChainObject {
  readonly current_supply: NodeAmount
  readonly accumulated_fees: NodeAmount
  /** In the smallest unit of the core asset. */
  readonly fee_pool: NodeAmount
}

export interface AccountBalance extends ChainObject {
  readonly owner: string
  readonly asset_type: string
  readonly balance: NodeAmount
}

export interface LimitOrderObject extends ChainObject {
  readonly seller: string
  /** In the smallest unit of the sold asset, `sell_price.base`. */
  readonly for_sale: NodeAmount
  readonly sell_price: PriceRatio
  readonly expiration: string
  readonly deferred_fee?: NodeAmount
}

export interface CallOrderObject extends ChainObject {
  readonly borrower: string
  readonly collateral: NodeAmount
  readonly debt: NodeAmount
  readonly call_price: PriceRatio
}

/** A settlement order in a notice, which has no id. */
export interface SettleOrderRecord {
  readonly owner: string
  readonly balance: AssetAmount
  readonly settlement_date: string
}

export interface SettleOrderObject extends ChainObject, SettleOrderRecord {
  readonly owner: string
  readonly balance: AssetAmount
  readonly settlement_date: string
}

export interface VestingBalance extends ChainObject {
  readonly owner: string
  readonly balance: AssetAmount
  readonly policy: readonly [number, Readonly<Record<string, unknown>>]
}

/** A balance that belongs to an address instead of an account. */
export interface BalanceObject extends ChainObject {
  readonly owner: string
  readonly balance: AssetAmount
  readonly last_claim_date: string
  readonly vesting_policy?: Readonly<Record<string, unknown>>
}

/** What a `limit_order_create` operation trades. */
export interface OrderAmounts {
  readonly amount_to_sell: AssetAmount
  readonly min_to_receive: AssetAmount
}

/** The fields of a `fill_order` operation. */
export interface FillOperation {
  readonly order_id: string
  readonly account_id?: string
  readonly account?: string
  readonly pays: AssetAmount
  readonly receives: AssetAmount
  readonly fee: AssetAmount
  readonly fill_price?: PriceRatio
  readonly is_maker?: boolean
}

/** An entry of a market's trade history. */
export interface MarketFill {
  readonly id: string
  readonly time: string
  readonly op: FillOperation
}

/** The trades of a market in one interval. Intervals without trades have no bucket. */
export interface MarketBucket {
  /** `base` is the asset with the lower id. The amounts below are in these two assets. */
  readonly key: { readonly base: string; readonly quote: string; readonly open: string }
  readonly open_base: NodeAmount
  readonly open_quote: NodeAmount
  readonly high_base: NodeAmount
  readonly high_quote: NodeAmount
  readonly low_base: NodeAmount
  readonly low_quote: NodeAmount
  readonly close_base: NodeAmount
  readonly close_quote: NodeAmount
  readonly base_volume: NodeAmount
  readonly quote_volume: NodeAmount
}

/** The object "2.1.0". */
export interface DynamicGlobalProperties extends ChainObject {
  readonly time: string
  readonly head_block_number: number
  readonly head_block_id: string
  readonly next_maintenance_time: string
  readonly recent_slots_filled: string
  readonly participation?: number
}

/** The object "2.0.0". */
export interface GlobalProperties extends ChainObject {
  readonly parameters: {
    readonly current_fees: {
      /** By operation id. */
      readonly parameters: readonly (readonly [number, Readonly<Record<string, NodeAmount>>])[]
      /** 10,000 means 1. */
      readonly scale: number
    }
    readonly block_interval: number
    readonly maximum_time_until_expiration: number
    readonly committee_proposal_review_period: number
    readonly [parameter: string]: unknown
  }
}

/** Type of the object with this id, if the id tells it. */
export type ObjectOf<Id extends string> = Id extends '2.0.0'
  ? GlobalProperties
  : Id extends '2.1.0'
    ? DynamicGlobalProperties
    : Id extends `2.3.${string}`
      ? AssetDynamicData
      : Id extends `2.5.${string}`
        ? AccountBalance
        : ChainObject

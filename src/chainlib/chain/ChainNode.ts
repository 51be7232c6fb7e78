import { withTimeout } from '../withTimeout'
import type {
  AssetAmount,
  BalanceObject,
  CallOrderObject,
  ChainAsset,
  ChainObject,
  HistoryEntry,
  LimitOrderObject,
  MarketBucket,
  MarketFill,
  NodeAmount,
  SettleOrderObject,
  VestingBalance,
} from './objects'

/** Result of `get_full_accounts` for one account. Some nodes leave out empty lists. */
export interface FullAccount {
  readonly account: ChainObject & { readonly name: string }
  readonly statistics: ChainObject
  readonly registrar_name: string
  readonly referrer_name: string
  readonly lifetime_referrer_name: string
  readonly votes?: readonly ChainObject[]
  readonly balances?: readonly (ChainObject & { readonly asset_type: string })[]
  readonly vesting_balances?: readonly ChainObject[]
  readonly limit_orders?: readonly ChainObject[]
  readonly call_orders?: readonly ChainObject[]
  readonly proposals?: readonly ChainObject[]
  readonly assets?: readonly string[]
}

/** A transaction in the JSON form of the chain. */
export type WireTransaction = Readonly<Record<string, unknown>>
export type WireOperation = readonly [number, Readonly<Record<string, unknown>>]

/** The fee of an operation. For a proposal: its own fee and those of the operations in it. */
export type RequiredFee = AssetAmount | readonly [AssetAmount, readonly RequiredFee[]]

/** A block in the JSON form of the chain, which lacks its number. */
export interface ChainBlock {
  readonly previous: string
  /** In UTC without a "Z". */
  readonly timestamp: string
  readonly witness: string
  readonly transaction_merkle_root: string
  readonly extensions: readonly unknown[]
  readonly witness_signature: string
  readonly transactions: readonly WireTransaction[]
}

/** A transaction that has been included in a block. */
export interface IncludedTransaction {
  readonly id: string
  readonly block_num: number
  readonly trx_num: number
  readonly trx: WireTransaction
}
export type InclusionNotice = readonly [IncludedTransaction, ...IncludedTransaction[]]

/**
 * A change in a market: the id of an order or position that was changed, or an operation with its result. Some nodes send whole
 * records.
 */
export type MarketNews = string | readonly [operation: WireOperation | null, result: unknown] | ChainObject | null
type MarketNotice = Notice<readonly (readonly MarketNews[])[]>

interface Method<Params extends readonly unknown[], Result> {
  readonly params: Params
  readonly result: Result
}
/** Callback parameter that receives the data of each notice. */
type Notice<T> = (data: T) => void

/** Parameters and results of the node's methods. Add a line here to call another one. */
export interface DatabaseMethods {
  get_chain_id: Method<[], string>
  /** Returns null for a block that the node does not have. */
  get_block: Method<[number: number], ChainBlock | null>
  get_objects: Method<[ids: readonly string[]], readonly (ChainObject | null)[]>
  /** Each notice contains lists of changed records and of ids of removed ones. */
  set_subscribe_callback: Method<
    [notice: Notice<readonly (readonly (ChainObject | string)[])[]>, all: boolean],
    unknown
  >
  lookup_asset_symbols: Method<[symbols: readonly string[]], readonly (ChainAsset | null)[]>
  lookup_vote_ids: Method<[votes: readonly string[]], readonly (ChainObject | null)[]>
  get_full_accounts: Method<
    [namesOrIds: readonly string[], follow: boolean],
    readonly (readonly [key: string, account: FullAccount])[]
  >
  get_key_references: Method<[keys: readonly string[]], readonly (readonly string[])[]>
  get_account_references: Method<[account: string], readonly string[]>
  get_balance_objects: Method<[addresses: readonly string[]], readonly BalanceObject[]>
  get_vested_balances: Method<[ids: readonly string[]], readonly AssetAmount[]>
  get_vesting_balances: Method<[account: string], readonly VestingBalance[]>
  get_witness_by_account: Method<[account: string], ChainObject | null>
  get_committee_member_by_account: Method<[account: string], ChainObject | null>
  get_all_workers: Method<[], readonly ChainObject[]>
  get_required_fees: Method<[operations: readonly WireOperation[], asset: string], readonly RequiredFee[]>
  get_potential_signatures: Method<[transaction: WireTransaction], readonly string[]>
  get_potential_address_signatures: Method<[transaction: WireTransaction], readonly string[]>
  get_required_signatures: Method<[transaction: WireTransaction, keys: readonly string[]], readonly string[]>
  lookup_accounts: Method<[start: string, limit: number], readonly (readonly [name: string, id: string])[]>
  subscribe_to_market: Method<[notice: MarketNotice, base: string, quote: string], unknown>
  /** Takes the callback of the subscription. */
  unsubscribe_from_market: Method<[notice: MarketNotice, quote: string, base: string], unknown>
  /** Returns up to `limit` orders of each side, the best price first. */
  get_limit_orders: Method<[base: string, quote: string, limit: number], readonly LimitOrderObject[]>
  /** Margin positions of a market-issued asset, those nearest to a margin call first. */
  get_call_orders: Method<[asset: string, limit: number], readonly CallOrderObject[]>
  get_settle_orders: Method<[asset: string, limit: number], readonly SettleOrderObject[]>
}

export interface HistoryMethods {
  /** Newest first, newer than `stop`. */
  get_account_history: Method<[account: string, stop: string, limit: number, start: string], readonly HistoryEntry[]>
  /** Oldest first, at most 200: if there are more, the newest are missing. Times are in UTC without a "Z". */
  get_market_history: Method<
    [base: string, quote: string, seconds: number, from: string, to: string],
    readonly MarketBucket[]
  >
  /** Returns the bucket sizes that the node has, in seconds. */
  get_market_history_buckets: Method<[], readonly number[]>
  /** Newest first. Each trade has two entries, one for its maker and one for its taker. */
  get_fill_order_history: Method<[base: string, quote: string, limit: number], readonly MarketFill[]>
}

export interface BroadcastMethods {
  broadcast_transaction_with_callback: Method<[notice: Notice<InclusionNotice>, transaction: WireTransaction], unknown>
  broadcast_transaction: Method<[transaction: WireTransaction], unknown>
}

type MethodTable<Methods> = {
  [Name in keyof Methods]: { readonly params: readonly unknown[]; readonly result: unknown }
}

export interface NodeApi<Methods extends MethodTable<Methods>> {
  /**
   * Calls wait for the login, and are then sent in their order. Rejects with a `NodeError` if the node replies with an error, else
   * with a `ConnectionError`. `timeout`: of a read, from when it is sent. Broadcasts have none.
   */
  exec<Name extends keyof Methods>(
    method: Name,
    params: Methods[Name]['params'],
    timeout?: number,
  ): Promise<Methods[Name]['result']>
}

/** The connection to a node as the library uses it. Set by `setChainNode`. */
export interface ChainNode {
  readonly chain_id: string | undefined
  db_api(): NodeApi<DatabaseMethods>
  history_api(): NodeApi<HistoryMethods>
  network_api(): NodeApi<BroadcastMethods>
}

let node: ChainNode | undefined

export function setChainNode(next: ChainNode | undefined): void {
  node = next
}

/** Returns undefined if there is no connection. */
export function chainNode(): ChainNode | undefined {
  return node
}

/** Returns the connection, or throws if there is none. */
export function requireNode(): ChainNode {
  if (!node) throw new UnsentError('No connection to a chain node')
  return node
}

/** Timeout of reads that the user waits for. */
export const ANSWER_MS = 10_000
/** Timeout of each call while the app connects to a node: the next one may answer. */
export const CONNECTING_MS = 4000

/** Timeout of reads that have no shorter one. On a slow line a long list of orders takes most of it. */
export const LOST_MS = 60_000

/** Rejects if the answer of a node takes too long: it can get lost while the connection lives on. `exec` has this timeout itself. */
export function nodeAnswer<Reply>(reading: Promise<Reply>, timeout: number): Promise<Reply> {
  return withTimeout(reading, timeout, new ConnectionError('The node does not answer'))
}

/** There is no connection to the node, or it was lost before the reply. */
export class ConnectionError extends Error {
  override readonly name: string = 'ConnectionError'
}

/** The connection was not open, so nothing was sent. */
export class UnsentError extends ConnectionError {
  override readonly name = 'UnsentError'
}

/** An error that the node replied, with its message. */
export class NodeError extends Error {
  override readonly name = 'NodeError'
  readonly code: number | undefined
  readonly data: unknown

  constructor(message: string, code?: number, data?: unknown) {
    super(message)
    this.code = code
    this.data = data
  }
}

/** An amount in smallest units, as the node sends it or as a bigint. */
export type ChainAmount = NodeAmount | bigint

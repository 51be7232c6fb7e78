/** Names of all operations by their id. The fee schedule has the same order. */
export const operationNames = [
  'transfer',
  'limit_order_create',
  'limit_order_cancel',
  'call_order_update',
  'fill_order',
  'account_create',
  'account_update',
  'account_whitelist',
  'account_upgrade',
  'account_transfer',
  'asset_create',
  'asset_update',
  'asset_update_bitasset',
  'asset_update_feed_producers',
  'asset_issue',
  'asset_reserve',
  'asset_fund_fee_pool',
  'asset_settle',
  'asset_global_settle',
  'asset_publish_feed',
  'witness_create',
  'witness_update',
  'proposal_create',
  'proposal_update',
  'proposal_delete',
  'withdraw_permission_create',
  'withdraw_permission_update',
  'withdraw_permission_claim',
  'withdraw_permission_delete',
  'committee_member_create',
  'committee_member_update',
  'committee_member_update_global_parameters',
  'vesting_balance_create',
  'vesting_balance_withdraw',
  'worker_create',
  'custom',
  'assert',
  'balance_claim',
  'override_transfer',
  'transfer_to_blind',
  'blind_transfer',
  'transfer_from_blind',
  'asset_settle_cancel',
  'asset_claim_fees',
  'fba_distribute',
  'bid_collateral',
  'execute_bid',
  'asset_claim_pool',
  'asset_update_issuer',
] as const
export type OperationName = (typeof operationNames)[number]

/** Types of protocol objects by their number n in 1.n.x. */
const objectTypes = [
  'null',
  'base',
  'account',
  'asset',
  'force_settlement',
  'committee_member',
  'witness',
  'limit_order',
  'call_order',
  'custom',
  'proposal',
  'operation_history',
  'withdraw_permission',
  'vesting_balance',
  'worker',
  'balance',
] as const

/** Types of implementation objects by their number n in 2.n.x. */
const implementationTypes = [
  'global_property',
  'dynamic_global_property',
  'index_meta',
  'asset_dynamic_data',
  'asset_bitasset_data',
  'account_balance',
  'account_statistics',
  'transaction',
  'block_summary',
  'account_transaction_history',
  'blinded_balance',
  'chain_property',
  'witness_schedule',
  'budget_record',
] as const

/** Maps numbers to names: the name at index n belongs to the number n. */
class NameTable<Name extends string> {
  readonly names: readonly Name[]
  readonly #numbers: ReadonlyMap<string, number>

  constructor(names: readonly Name[]) {
    this.names = names
    this.#numbers = new Map(names.map((name, number) => [name, number]))
  }

  /** Returns undefined for an unknown name. */
  number(name: Name): number
  number(name: string): number | undefined
  number(name: string): number | undefined {
    return this.#numbers.get(name)
  }

  /** Returns undefined for an unknown number. */
  name(number: number): Name | undefined {
    return this.names[number]
  }
}

export const ChainTypes = {
  reserved_spaces: new NameTable(['relative_protocol_ids', 'protocol_ids', 'implementation_ids']),
  object_type: new NameTable(objectTypes),
  impl_object_type: new NameTable(implementationTypes),
  vote_type: new NameTable(['committee', 'witness', 'worker']),
  operations: new NameTable(operationNames),
} as const

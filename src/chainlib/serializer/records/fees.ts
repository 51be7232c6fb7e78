import { type OperationName, operationNames } from '../ChainTypes'
import { type Fields, Serializer } from '../Serializer'
import { set, static_variant } from '../types/containers'
import { bool, int64, uint8, uint16, uint32, uint64 } from '../types/scalars'
import { records } from './records'
import { extensions } from './shared'

const flat = { fee: uint64 }
const flatAndSize = { fee: uint64, price_per_kbyte: uint32 }
const flatAndOutputs = { fee: uint64, price_per_output: uint32 }

export const feeRecords = records({
  transfer_operation_fee_parameters: flatAndSize,
  limit_order_create_operation_fee_parameters: flat,
  limit_order_cancel_operation_fee_parameters: flat,
  call_order_update_operation_fee_parameters: flat,
  fill_order_operation_fee_parameters: {},
  account_create_operation_fee_parameters: { basic_fee: uint64, premium_fee: uint64, price_per_kbyte: uint32 },
  account_update_operation_fee_parameters: { fee: int64, price_per_kbyte: uint32 },
  account_whitelist_operation_fee_parameters: { fee: int64 },
  account_upgrade_operation_fee_parameters: { membership_annual_fee: uint64, membership_lifetime_fee: uint64 },
  account_transfer_operation_fee_parameters: flat,
  asset_create_operation_fee_parameters: {
    symbol3: uint64,
    symbol4: uint64,
    long_symbol: uint64,
    price_per_kbyte: uint32,
  },
  asset_update_operation_fee_parameters: flatAndSize,
  asset_update_bitasset_operation_fee_parameters: flat,
  asset_update_feed_producers_operation_fee_parameters: flat,
  asset_issue_operation_fee_parameters: flatAndSize,
  asset_reserve_operation_fee_parameters: flat,
  asset_fund_fee_pool_operation_fee_parameters: flat,
  asset_settle_operation_fee_parameters: flat,
  asset_global_settle_operation_fee_parameters: flat,
  asset_publish_feed_operation_fee_parameters: flat,
  witness_create_operation_fee_parameters: flat,
  witness_update_operation_fee_parameters: { fee: int64 },
  proposal_create_operation_fee_parameters: flatAndSize,
  proposal_update_operation_fee_parameters: flatAndSize,
  proposal_delete_operation_fee_parameters: flat,
  withdraw_permission_create_operation_fee_parameters: flat,
  withdraw_permission_update_operation_fee_parameters: flat,
  withdraw_permission_claim_operation_fee_parameters: flatAndSize,
  withdraw_permission_delete_operation_fee_parameters: flat,
  committee_member_create_operation_fee_parameters: flat,
  committee_member_update_operation_fee_parameters: flat,
  committee_member_update_global_parameters_operation_fee_parameters: flat,
  vesting_balance_create_operation_fee_parameters: flat,
  vesting_balance_withdraw_operation_fee_parameters: flat,
  worker_create_operation_fee_parameters: flat,
  custom_operation_fee_parameters: flatAndSize,
  assert_operation_fee_parameters: flat,
  balance_claim_operation_fee_parameters: {},
  override_transfer_operation_fee_parameters: flatAndSize,
  transfer_to_blind_operation_fee_parameters: flatAndOutputs,
  blind_transfer_operation_fee_parameters: flatAndOutputs,
  transfer_from_blind_operation_fee_parameters: flat,
  asset_settle_cancel_operation_fee_parameters: {},
  asset_claim_fees_operation_fee_parameters: flat,
  fba_distribute_operation_fee_parameters: {},
  bid_collateral_operation_fee_parameters: flat,
  execute_bid_operation_fee_parameters: {},
  asset_claim_pool_operation_fee_parameters: flat,
  asset_update_issuer_operation_fee_parameters: flat,
} satisfies Record<`${OperationName}_operation_fee_parameters`, Fields>)

/** The fee parameters by operation id. */
const fee_parameters = static_variant(
  operationNames.map(name => feeRecords[`${name}_operation_fee_parameters` as const]),
)

export const fee_schedule = new Serializer('fee_schedule', {
  parameters: set(fee_parameters),
  scale: uint32,
})

export const chain_parameters = new Serializer('chain_parameters', {
  current_fees: fee_schedule,
  block_interval: uint8,
  maintenance_interval: uint32,
  maintenance_skip_slots: uint8,
  committee_proposal_review_period: uint32,
  maximum_transaction_size: uint32,
  maximum_block_size: uint32,
  maximum_time_until_expiration: uint32,
  maximum_proposal_lifetime: uint32,
  maximum_asset_whitelist_authorities: uint8,
  maximum_asset_feed_publishers: uint8,
  maximum_witness_count: uint16,
  maximum_committee_count: uint16,
  maximum_authority_membership: uint16,
  reserve_percent_of_fee: uint16,
  network_percent_of_fee: uint16,
  lifetime_referrer_percent_of_fee: uint16,
  cashback_vesting_period_seconds: uint32,
  cashback_vesting_threshold: int64,
  count_non_member_votes: bool,
  allow_non_member_whitelists: bool,
  witness_pay_per_block: int64,
  worker_budget_per_day: int64,
  max_predicate_opcode: uint16,
  fee_liquidation_threshold: int64,
  accounts_per_fee_scale: uint16,
  account_fee_scale_bitshifts: uint8,
  max_authority_depth: uint8,
  extensions,
})

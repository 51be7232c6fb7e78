import type { OperationName } from '../ChainTypes'
import type { JsonOf } from '../Serializer'
import { chain_parameters, fee_schedule, feeRecords } from './fees'
import { op_wrapper, operation, operationRecords } from './operations'
import * as shared from './shared'
import {
  block_header,
  processed_transaction,
  signed_block,
  signed_block_header,
  signed_transaction,
  transaction,
  void_result,
} from './transactions'

/** All records by name, and `operation`, the variant of all operations. */
export const ops = {
  asset: shared.asset,
  price: shared.price,
  memo_data: shared.memo_data,
  authority: shared.authority,
  account_options: shared.account_options,
  asset_options: shared.asset_options,
  bitasset_options: shared.bitasset_options,
  price_feed: shared.price_feed,
  linear_vesting_policy_initializer: shared.linear_vesting_policy_initializer,
  cdd_vesting_policy_initializer: shared.cdd_vesting_policy_initializer,
  refund_worker_initializer: shared.refund_worker_initializer,
  vesting_balance_worker_initializer: shared.vesting_balance_worker_initializer,
  burn_worker_initializer: shared.burn_worker_initializer,
  account_name_eq_lit_predicate: shared.account_name_eq_lit_predicate,
  asset_symbol_eq_lit_predicate: shared.asset_symbol_eq_lit_predicate,
  block_id_predicate: shared.block_id_predicate,
  stealth_confirmation: shared.stealth_confirmation,
  blind_output: shared.blind_output,
  blind_input: shared.blind_input,
  stealth_memo_data: shared.stealth_memo_data,
  ...operationRecords,
  operation,
  op_wrapper,
  ...feeRecords,
  fee_schedule,
  chain_parameters,
  transaction,
  signed_transaction,
  processed_transaction,
  block_header,
  signed_block_header,
  signed_block,
  void_result,
}

/** Fields that the transaction builder fills in if they are missing: fees, and the expiration of a proposal. */
type Supplied = 'fee' | 'expiration_time'

/** The fields of an operation that a caller passes. */
export type OperationInput<Name extends OperationName> = Omit<JsonOf<(typeof ops)[Name]>, Supplied> &
  Partial<Pick<JsonOf<(typeof ops)[Name]>, Supplied & keyof JsonOf<(typeof ops)[Name]>>>

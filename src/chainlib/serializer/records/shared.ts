import { Serializer } from '../Serializer'
import { array, map, optional, set, static_variant } from '../types/containers'
import { address, protocol_id_type, public_key, vote_id } from '../types/identifiers'
import { bytes, int64, nothing, string, time_point_sec, uint8, uint16, uint32, uint64 } from '../types/scalars'

export const account = protocol_id_type('account')
/** Reserved by the chain, always empty. */
export const extensions = set(nothing)

export const asset = new Serializer('asset', {
  amount: int64,
  asset_id: protocol_id_type('asset'),
})

export const price = new Serializer('price', { base: asset, quote: asset })

export const memo_data = new Serializer('memo_data', {
  from: public_key,
  to: public_key,
  nonce: uint64,
  message: bytes(),
})

export const authority = new Serializer('authority', {
  weight_threshold: uint32,
  account_auths: map(account, uint16),
  key_auths: map(public_key, uint16),
  address_auths: map(address, uint16),
})

export const account_options = new Serializer('account_options', {
  memo_key: public_key,
  voting_account: account,
  num_witness: uint16,
  num_committee: uint16,
  votes: set(vote_id),
  extensions,
})

export const asset_options = new Serializer('asset_options', {
  max_supply: int64,
  market_fee_percent: uint16,
  max_market_fee: int64,
  issuer_permissions: uint16,
  flags: uint16,
  core_exchange_rate: price,
  whitelist_authorities: set(account),
  blacklist_authorities: set(account),
  whitelist_markets: set(protocol_id_type('asset')),
  blacklist_markets: set(protocol_id_type('asset')),
  description: string,
  extensions,
})

export const bitasset_options = new Serializer('bitasset_options', {
  feed_lifetime_sec: uint32,
  minimum_feeds: uint8,
  force_settlement_delay_sec: uint32,
  force_settlement_offset_percent: uint16,
  maximum_force_settlement_volume: uint16,
  short_backing_asset: protocol_id_type('asset'),
  extensions,
})

export const price_feed = new Serializer('price_feed', {
  settlement_price: price,
  maintenance_collateral_ratio: uint16,
  maximum_short_squeeze_ratio: uint16,
  core_exchange_rate: price,
})

export const linear_vesting_policy_initializer = new Serializer('linear_vesting_policy_initializer', {
  begin_timestamp: time_point_sec,
  vesting_cliff_seconds: uint32,
  vesting_duration_seconds: uint32,
})
export const cdd_vesting_policy_initializer = new Serializer('cdd_vesting_policy_initializer', {
  start_claim: time_point_sec,
  vesting_seconds: uint32,
})
export const vesting_policy_initializer = static_variant([
  linear_vesting_policy_initializer,
  cdd_vesting_policy_initializer,
])

export const refund_worker_initializer = new Serializer('refund_worker_initializer', {})
export const vesting_balance_worker_initializer = new Serializer('vesting_balance_worker_initializer', {
  pay_vesting_period_days: uint16,
})
export const burn_worker_initializer = new Serializer('burn_worker_initializer', {})
export const worker_initializer = static_variant([
  refund_worker_initializer,
  vesting_balance_worker_initializer,
  burn_worker_initializer,
])

export const account_name_eq_lit_predicate = new Serializer('account_name_eq_lit_predicate', {
  account_id: account,
  name: string,
})
export const asset_symbol_eq_lit_predicate = new Serializer('asset_symbol_eq_lit_predicate', {
  asset_id: protocol_id_type('asset'),
  symbol: string,
})
export const block_id_predicate = new Serializer('block_id_predicate', { id: bytes(20) })
export const predicate = static_variant([
  account_name_eq_lit_predicate,
  asset_symbol_eq_lit_predicate,
  block_id_predicate,
])

export const stealth_confirmation = new Serializer('stealth_confirmation', {
  one_time_key: public_key,
  to: optional(public_key),
  encrypted_memo: bytes(),
})

export const blind_output = new Serializer('blind_output', {
  commitment: bytes(33),
  range_proof: bytes(),
  owner: authority,
  stealth_memo: optional(stealth_confirmation),
})
export const blind_outputs = array(blind_output)

export const blind_input = new Serializer('blind_input', { commitment: bytes(33), owner: authority })
export const blind_inputs = array(blind_input)

export const stealth_memo_data = new Serializer('stealth_memo_data', {
  from: optional(public_key),
  amount: asset,
  blinding_factor: bytes(32),
  commitment: bytes(33),
  check: uint32,
})

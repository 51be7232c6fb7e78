import { assets } from '../assets.ts'

/** The objects that every chain starts with. Amounts are in whole units. */

export const chainId = '4018d7844c78f6a6c41c6a552b898022310fc5dec06da467ee7905a8dad512c8'

/** The traded assets by the asset that prices are in. NORATE has neither orders nor trades. */
export const markets: Readonly<Record<string, readonly string[]>> = {
  'ZORB.USDT': assets.flatMap(({ symbol, worth, isUntraded }) => (worth && !isUntraded ? symbol : [])),
  'ZORB.BTC': ['ZORB.ETH', 'ZORB.BCH', 'ZORB.ZTK'],
  'ZORB.ETH': ['ZORB.ETC', 'ZORB.ZTK'],
  BTS: ['CNY', 'ZORB.ZTK', 'HARBORICE'],
}

export interface SeedAccount {
  readonly id: string
  readonly name: string
  /** Keys derive from name, role and password. With several passwords, all keys must sign. */
  readonly passwords?: readonly string[]
  /** The account that signs for this one. */
  readonly governedBy?: string
  /** The seed of the memo key. By default it is the active key. */
  readonly memoSeed?: string
  readonly lifetimeMember?: true
  /** By asset symbol. */
  readonly holds?: Readonly<Record<string, number>>
}

export const registrar = '1.2.1066071'
/** Receives the payments for the maker's products, and pays out. */
export const serviceAccount = 'zorb-main'

export const accounts: readonly SeedAccount[] = [
  { id: '1.2.0', name: 'committee-account' },
  { id: '1.2.1', name: 'witness-account' },
  { id: '1.2.2', name: 'relaxed-committee-account' },
  { id: '1.2.3', name: 'null-account' },
  { id: '1.2.4', name: 'temp-account' },
  { id: '1.2.5', name: 'proxy-to-self' },
  {
    id: registrar,
    name: 'zorb-registrar',
    passwords: ['steady-beacon-31'],
    lifetimeMember: true,
    holds: { BTS: 2_000_000, 'ZORB.ZDV': 5_000 },
  },
  {
    id: '1.2.1066088',
    name: serviceAccount,
    passwords: ['open-counter-58'],
    memoSeed: 'sandbox service memo key',
    lifetimeMember: true,
    holds: {
      // What it pays out for deposits.
      ...Object.fromEntries(assets.flatMap(({ symbol, gateway }) => (gateway ? [[symbol, 90_000]] : []))),
      BTS: 40_000_000,
      CNY: 1_000_000,
      'ZORB.USDT': 90_000_000,
      'ZORB.ZTK': 500_000_000,
      'ZORB.ZTK1': 90_000_000,
      'ZORB.ZTK2': 90_000_000,
      'ZORB.ZDV': 9_000_000,
      'ZORB.BTC': 5_000,
      'ZORB.ETC': 900_000,
      'ZORB.RMC': 9_000_000,
      SHALLOWPOOL: 1_000_000,
      NORATE: 1_000_000,
      HARBORGOLD: 10_000,
    },
  },
  ...['kvq-bridge-qc', 'kvq-bridge-usdt'].map((name, at) => ({
    id: `1.2.${1_066_090 + at}`,
    name,
    passwords: ['covered-bridge-12'],
    holds: { BTS: 100_000, KVQ: 5_000_000 },
  })),
  {
    id: '1.2.1124470',
    name: 'harbor-7',
    passwords: ['quiet-lantern-19'],
    holds: {
      'ZORB.USDT': 12_480.3521,
      'ZORB.ZTK': 58_204.16832,
      'ZORB.ZTK1': 2_500,
      'ZORB.ZTK2': 1_200,
      'ZORB.BTC': 0.06210038,
      BTS: 21_500.00231,
      'ZORB.ETH': 1.7350021,
      'ZORB.ZDV': 640.5,
      'ZORB.RMC': 85.5,
      KVQ: 1_500,
      SHALLOWPOOL: 250,
      NORATE: 40,
    },
  },
  {
    id: '1.2.1124512',
    name: 'marble-21',
    passwords: ['silver-anchor-44'],
    holds: { BTS: 900, 'ZORB.USDT': 350.25, 'ZORB.ZDV': 12 },
  },
  { id: '1.2.1124588', name: 'pebble-3', passwords: ['narrow-bridge-27'], holds: { 'ZORB.ZDV': 25, 'ZORB.ZTK2': 800 } },
  {
    id: '1.2.1124601',
    name: 'two-keys-2',
    passwords: ['first-of-both-62', 'second-of-both-63'],
    holds: { BTS: 500, 'ZORB.ZDV': 5 },
  },
  ...['tide-runner-5', 'dune-walker-6'].map((name, at) => ({
    id: `1.2.${1_124_610 + at}`,
    name,
    passwords: ['busy-market-70'],
    holds: Object.fromEntries(assets.flatMap(({ symbol, worth }) => (worth ? [[symbol, 40_000_000 / worth]] : []))),
  })),
  { id: '1.2.1124602', name: 'in-care-4', governedBy: '1.2.1124470', holds: { BTS: 300, 'ZORB.ZDV': 5 } },
  // Has deposited a single coin.
  { id: '1.2.1124603', name: 'brook-8', passwords: ['single-pebble-16'], holds: { 'ZORB.USDT': 80 } },
]

/** The accounts behind the simulated orders. */
export const traders = ['tide-runner-5', 'dune-walker-6'] as const

/** An amount in whole units and its symbol. */
export type Units = readonly [amount: number, symbol: string]

/** Open orders besides the simulated ones. */
export const orders: readonly { readonly by: string; readonly sells: Units; readonly wants: Units }[] = [
  { by: 'harbor-7', sells: [1_200, 'ZORB.ZTK'], wants: [282, 'ZORB.USDT'] },
  { by: 'harbor-7', sells: [915, 'ZORB.USDT'], wants: [0.01, 'ZORB.BTC'] },
  { by: 'harbor-7', sells: [0.5, 'ZORB.ETH'], wants: [1_725, 'ZORB.USDT'] },
]

/** The second position is called: its collateral is too small. */
export const positions: readonly { readonly by: string; readonly collateral: Units; readonly debt: Units }[] = [
  { by: 'harbor-7', collateral: [25_500, 'BTS'], debt: [600, 'CNY'] },
  { by: 'pebble-3', collateral: [80_000, 'BTS'], debt: [2_900, 'CNY'] },
]

export const settlement: { readonly by: string; readonly amount: Units } = { by: 'marble-21', amount: [150, 'CNY'] }

/** The accounts' history before the start, oldest first. */
export type PastEvent = { readonly hoursAgo: number } & (
  | { readonly from: string; readonly to: string; readonly amount: Units }
  | { readonly by: string; readonly sells: Units; readonly wants: Units; readonly end: 'filled' | 'cancelled' }
)
export const past: readonly PastEvent[] = [
  { hoursAgo: 900, from: 'zorb-main', to: 'harbor-7', amount: [15_000, 'ZORB.USDT'] },
  { hoursAgo: 810, by: 'harbor-7', sells: [2_100, 'ZORB.USDT'], wants: [10_000, 'ZORB.ZTK'], end: 'filled' },
  { hoursAgo: 640, from: 'harbor-7', to: 'marble-21', amount: [350.25, 'ZORB.USDT'] },
  { hoursAgo: 410, by: 'harbor-7', sells: [0.02, 'ZORB.BTC'], wants: [1_960, 'ZORB.USDT'], end: 'cancelled' },
  { hoursAgo: 260, by: 'harbor-7', sells: [0.01, 'ZORB.BTC'], wants: [938.2, 'ZORB.USDT'], end: 'filled' },
  { hoursAgo: 122, from: 'pebble-3', to: 'harbor-7', amount: [14.5, 'ZORB.ZDV'] },
  { hoursAgo: 73, by: 'harbor-7', sells: [3_000, 'BTS'], wants: [25.2, 'ZORB.USDT'], end: 'filled' },
  { hoursAgo: 30, from: 'harbor-7', to: 'zorb-main', amount: [120, 'ZORB.ZTK'] },
  { hoursAgo: 6, by: 'harbor-7', sells: [400, 'ZORB.USDT'], wants: [0.13, 'ZORB.ETH'], end: 'cancelled' },
  { hoursAgo: 2, from: 'marble-21', to: 'harbor-7', amount: [20, 'ZORB.USDT'] },
]

/** Vests within 90 days. A third has vested at the start. */
export const vesting = { id: '1.13.41', owner: '1.2.1124470', amount: 1_260.5, days: 90 }

/** Balances of an address instead of an account. `seed` is the seed of its key. */
export const olderBalances: readonly { id: string; seed: string; amount: number; vesting?: true }[] = [
  { id: '1.15.3021', seed: 'sandbox older balance', amount: 318.4 },
  { id: '1.15.3022', seed: 'sandbox vesting balance', amount: 1_250, vesting: true },
]

/** Fees in the core asset. The index of an operation is its id. */
export const fees: Readonly<Record<string, Readonly<Record<string, number>>>> = {
  transfer: { fee: 4.8, price_per_kbyte: 0.6 },
  limit_order_create: { fee: 0.48 },
  limit_order_cancel: { fee: 0.048 },
  call_order_update: { fee: 0.48 },
  fill_order: {},
  account_create: { basic_fee: 4.8, premium_fee: 960, price_per_kbyte: 0.6 },
  account_update: { fee: 4.8, price_per_kbyte: 0.6 },
  account_whitelist: { fee: 4.8 },
  account_upgrade: { membership_annual_fee: 0, membership_lifetime_fee: 17_000 },
  account_transfer: { fee: 480 },
  asset_create: { symbol3: 960_000, symbol4: 240_000, long_symbol: 4_800, price_per_kbyte: 0.6 },
  asset_update: { fee: 480, price_per_kbyte: 0.6 },
  asset_update_bitasset: { fee: 480 },
  asset_update_feed_producers: { fee: 480 },
  asset_issue: { fee: 4.8, price_per_kbyte: 0.6 },
  asset_reserve: { fee: 4.8 },
  asset_fund_fee_pool: { fee: 4.8 },
  asset_settle: { fee: 4.8 },
  asset_global_settle: { fee: 480 },
  asset_publish_feed: { fee: 0.0048 },
  witness_create: { fee: 4_800 },
  witness_update: { fee: 4.8 },
  proposal_create: { fee: 4.8, price_per_kbyte: 0.6 },
  proposal_update: { fee: 0.48, price_per_kbyte: 0.6 },
  proposal_delete: { fee: 0.48 },
  withdraw_permission_create: { fee: 4.8 },
  withdraw_permission_update: { fee: 4.8 },
  withdraw_permission_claim: { fee: 4.8, price_per_kbyte: 0.6 },
  withdraw_permission_delete: { fee: 0 },
  committee_member_create: { fee: 4_800 },
  committee_member_update: { fee: 4.8 },
  committee_member_update_global_parameters: { fee: 4.8 },
  vesting_balance_create: { fee: 4.8 },
  vesting_balance_withdraw: { fee: 4.8 },
  worker_create: { fee: 4_800 },
  custom: { fee: 4.8, price_per_kbyte: 0.6 },
  assert: { fee: 4.8 },
  balance_claim: {},
  override_transfer: { fee: 4.8, price_per_kbyte: 0.6 },
  transfer_to_blind: { fee: 9.6, price_per_output: 4.8 },
  blind_transfer: { fee: 9.6, price_per_output: 4.8 },
  transfer_from_blind: { fee: 9.6 },
  asset_settle_cancel: {},
  asset_claim_fees: { fee: 4.8 },
  fba_distribute: {},
  bid_collateral: { fee: 0.48 },
  execute_bid: {},
  asset_claim_pool: { fee: 4.8 },
  asset_update_issuer: { fee: 4.8 },
}

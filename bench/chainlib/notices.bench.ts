import { ChainStore, setChainNode } from '@chainlib'
import { ScriptedNode } from '@testing/ScriptedNode'
import { beforeAll, bench, describe } from 'vitest'

const accounts = Array.from({ length: 20 }, (_, nth) => `1.2.${1000 + nth}`)
const key = 'BTS6MRyAjQq8ud7hVNYcfnVPJqcVpscN5So8BhtHuGYqET5GDW5CV'
const authority = { weight_threshold: 1, account_auths: [], key_auths: [[key, 1]], address_auths: [] }
const rate = { base: { amount: 1, asset_id: '1.3.0' }, quote: { amount: 1, asset_id: '1.3.0' } }

const account = (id: string, round: number) => ({
  id,
  membership_expiration_date: '1970-01-01T00:00:00',
  registrar: '1.2.17',
  referrer: '1.2.17',
  lifetime_referrer: '1.2.17',
  network_fee_percentage: 2000,
  lifetime_referrer_fee_percentage: 3000,
  referrer_rewards_percentage: 0,
  name: `account-${id.slice(4)}`,
  owner: authority,
  active: authority,
  options: { memo_key: key, voting_account: '1.2.5', num_witness: round, num_committee: 0, votes: [], extensions: [] },
  statistics: id.replace('1.2', '2.6'),
  whitelisting_accounts: [],
  blacklisting_accounts: [],
  whitelisted_accounts: [],
  blacklisted_accounts: [],
  top_n_control_flags: 0,
})
const order = (nth: number, round: number) => ({
  id: `1.7.${nth}`,
  expiration: '2026-01-01T00:00:00',
  seller: accounts[nth % accounts.length],
  for_sale: 1_000_000 + round,
  sell_price: { base: { amount: 1_000_000, asset_id: '1.3.0' }, quote: { amount: 31_337, asset_id: '1.3.113' } },
  deferred_fee: 578,
})
const balance = (nth: number, round: number) => ({
  id: `2.5.${nth}`,
  owner: accounts[nth % accounts.length],
  asset_type: `1.3.${nth}`,
  balance: String(9_007_199_254_740_993n + BigInt(round)),
})
const supply = (nth: number, round: number) => ({
  id: `2.3.${nth}`,
  current_supply: '360057050210207',
  confidential_supply: 0,
  accumulated_fees: round,
  fee_pool: 1_000_000_000,
})
const feed = (nth: number, round: number) => ({
  id: `2.4.${nth}`,
  feeds: accounts.map(id => [id, ['2024-01-01T00:00:00', { settlement_price: rate, core_exchange_rate: rate }]]),
  current_feed: { settlement_price: rate, maintenance_collateral_ratio: 1750 + round, core_exchange_rate: rate },
  options: { feed_lifetime_sec: 86_400, minimum_feeds: 7, short_backing_asset: '1.3.0', extensions: [] },
})

const many = <T>(count: number, make: (nth: number, round: number) => T, round: number) =>
  Array.from({ length: count }, (_, nth) => make(nth, round))
/** What a busy block changes, all of it kept: every object differs from the notice before. */
const texts = [1, 2].map(round =>
  JSON.stringify([
    [
      ...accounts.map(id => account(id, round)),
      ...many(450, order, round),
      ...many(350, balance, round),
      ...many(160, supply, round),
      ...many(20, feed, round),
    ],
  ]),
)
let turn = 0
const notice = () => JSON.parse(texts[turn++ % texts.length] ?? '')

beforeAll(async () => {
  const head = { id: '2.1.0', time: new Date().toISOString() }
  const fullAccount = (id: string) => ({
    account: account(id, 0),
    statistics: { id: id.replace('1.2', '2.6'), owner: id },
    votes: [],
    balances: [],
    vesting_balances: [],
    limit_orders: [],
    call_orders: [],
    proposals: [],
  })
  setChainNode(
    new ScriptedNode([head], {
      get_full_accounts: ([id]: [string]) => [[id, fullAccount(id)]],
      get_account_history: () => [],
    }),
  )
  await ChainStore.resetCache()
  for (const id of accounts) ChainStore.getAccount(id)
  await new Promise(resolve => setTimeout(resolve, 100))
  for (let warm = 0; warm < 2; warm++) ChainStore.onUpdate(notice())
})

// Wanted: handling a notice takes no longer than reading its text, so at least half the rate of reading alone.
describe('a notice of 1,000 objects', () => {
  bench('reading its text', () => {
    notice()
  })
  bench('reading and handling it', () => {
    ChainStore.onUpdate(notice())
  })
})

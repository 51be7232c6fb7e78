import type { AssetAmount, Authority, PriceRatio } from '@chainlib/chain/objects'
import { chainTime, nodeAmount } from './amounts.ts'
import type { Objects } from './Objects.ts'
import { putAccount } from './putAccount.ts'
import type { AccountOptions } from './records.ts'
import { accounts, assets, fees, olderBalances, registrar, type SeedAccount, type SeedAsset } from './seed.ts'
import { addressesOf, keyOfSeed } from './signatures.ts'

const maxSupply = 10n ** 15n
const day = 86_400_000

/** Fills an empty chain. */
export function genesis(objects: Objects, now: number): void {
  objects.put('2.0', {
    id: '2.0.0',
    parameters: {
      current_fees: {
        parameters: Object.values(fees).map((amounts, operation) => [
          operation,
          Object.fromEntries(Object.entries(amounts).map(([name, amount]) => [name, units(amount, 5)])),
        ]),
        scale: 10_000,
      },
      block_interval: 3,
      maintenance_interval: 3_600,
      maximum_transaction_size: 98_304,
      maximum_time_until_expiration: 86_400,
      maximum_proposal_lifetime: 2_419_200,
      committee_proposal_review_period: 3_600,
      maximum_asset_whitelist_authorities: 10,
      maximum_authority_membership: 10,
      max_authority_depth: 2,
      extensions: [],
    },
    active_committee_members: ['1.5.0'],
    active_witnesses: ['1.6.1'],
  })
  for (const asset of assets) plantAsset(objects, asset, now)
  for (const account of accounts) plantAccount(objects, account)
  for (const { id, seed, amount, vesting } of olderBalances) {
    const [, legacyAddress = ''] = addressesOf(keyOfSeed(seed))
    const balance = { amount: units(amount, 5), asset_id: '1.3.0' }
    objects.put('1.15', {
      id,
      owner: legacyAddress,
      balance,
      last_claim_date: '1970-01-01T00:00:00',
      ...(vesting && {
        vesting_policy: {
          begin_balance: balance.amount,
          begin_timestamp: chainTime(now - 100 * day),
          vesting_duration_seconds: 400 * 86_400,
        },
      }),
    })
  }
  objects.put('1.5', { id: '1.5.0', committee_member_account: registrar, vote_id: '0:11', url: '' })
  objects.put('1.6', { id: '1.6.1', witness_account: registrar, vote_id: '1:22', url: '' })
  objects.put('1.14', {
    id: '1.14.0',
    worker_account: registrar,
    name: 'refund400k',
    url: '',
    work_begin_date: chainTime(now - 900 * day),
    work_end_date: chainTime(now + 900 * day),
    daily_pay: '40000000000',
    vote_for: '2:33',
    vote_against: '2:34',
  })
}

function emptyOptions(memoKey: string): AccountOptions {
  return { memo_key: memoKey, voting_account: '1.2.5', num_witness: 0, num_committee: 0, votes: [], extensions: [] }
}

function plantAsset(objects: Objects, seed: SeedAsset, now: number): void {
  const { id, symbol, precision, worth, pool = 0, peggedAt, about = '' } = seed
  const number = id.slice('1.3.'.length)
  const rate = ratio(id, precision, worth)
  const held = accounts.reduce((sum, { holds }) => sum + (holds?.[symbol] ?? 0), 0)
  objects.put('1.3', {
    id,
    symbol,
    precision,
    issuer: id === '1.3.0' ? '1.2.3' : '1.2.1066088',
    options: {
      max_supply: nodeAmount(maxSupply),
      market_fee_percent: 0,
      max_market_fee: nodeAmount(maxSupply),
      issuer_permissions: peggedAt ? 511 : 79,
      flags: 0,
      core_exchange_rate: rate,
      whitelist_authorities: [],
      blacklist_authorities: [],
      whitelist_markets: [],
      blacklist_markets: [],
      description: about,
      extensions: [],
    },
    dynamic_asset_data_id: `2.3.${number}`,
    ...(peggedAt && { bitasset_data_id: `2.4.${number}` }),
  })
  objects.put('2.3', {
    id: `2.3.${number}`,
    current_supply: units(held, precision),
    confidential_supply: 0,
    accumulated_fees: 0,
    fee_pool: units(pool, 5),
  })
  if (!peggedAt) return
  const feed = {
    settlement_price: ratio(id, precision, peggedAt),
    maintenance_collateral_ratio: 1_750,
    maximum_short_squeeze_ratio: 1_100,
    core_exchange_rate: rate,
  }
  objects.put('2.4', {
    id: `2.4.${number}`,
    feeds: [[registrar, [chainTime(now), feed]]],
    current_feed: feed,
    current_feed_publication_time: chainTime(now),
    options: {
      feed_lifetime_sec: 86_400,
      minimum_feeds: 1,
      force_settlement_delay_sec: 86_400,
      force_settlement_offset_percent: 100,
      maximum_force_settlement_volume: 2_000,
      short_backing_asset: '1.3.0',
      extensions: [],
    },
    force_settled_volume: 0,
    is_prediction_market: false,
    settlement_price: { base: { amount: 0, asset_id: '1.3.0' }, quote: { amount: 0, asset_id: '1.3.0' } },
    settlement_fund: 0,
  })
}

function plantAccount(objects: Objects, seed: SeedAccount): void {
  const { id, name, passwords = [], governedBy, memoSeed, lifetimeMember, holds = {} } = seed
  const keys = (role: string) => passwords.map(password => keyOfSeed(name + role + password))
  const authority = (role: string): Authority => ({
    weight_threshold: Math.max(1, passwords.length),
    account_auths: governedBy ? [[governedBy, 1]] : [],
    key_auths: keys(role).map(key => [key, 1]),
    address_auths: [],
  })
  const [active = keyOfSeed(name)] = keys('active')
  const sponsor = lifetimeMember ? id : registrar
  putAccount(objects, {
    id,
    name,
    owner: authority('owner'),
    active: authority('active'),
    options: emptyOptions(memoSeed === undefined ? active : keyOfSeed(memoSeed)),
    registrar: sponsor,
    referrer: sponsor,
  })
  for (const [symbol, amount] of Object.entries(holds)) {
    const asset = assets.find(asset => asset.symbol === symbol)
    if (!asset) throw new Error(`${name} holds ${symbol}, which is no asset`)
    objects.put('2.5', {
      id: objects.newId('2.5'),
      owner: id,
      asset_type: asset.id,
      balance: units(amount, asset.precision),
    })
  }
}

/** One unit of an asset in the core asset. An asset without a rate names the core asset on both sides. */
function ratio(id: string, precision: number, worth: number | undefined): PriceRatio {
  const side = (amount: number, asset_id: string): AssetAmount => ({ amount: nodeAmount(BigInt(amount)), asset_id })
  if (worth === undefined) return { base: side(0, '1.3.0'), quote: side(0, '1.3.0') }
  return { base: side(10 ** precision, id), quote: side(Math.round(worth * 10 ** 5), '1.3.0') }
}

function units(amount: number, precision: number) {
  return nodeAmount(BigInt(Math.round(amount * 10 ** precision)))
}

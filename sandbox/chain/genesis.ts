import type { AssetAmount, Authority, PriceRatio } from '@chainlib/chain/objects'
import { assets, type SeedAsset } from '../assets.ts'
import { chainTime, nodeAmount } from './amounts.ts'
import { blockInterval } from './Blocks.ts'
import { addInitialHistory } from './initialHistory.ts'
import { addInitialMarkets } from './market/initialMarkets.ts'
import { chargeMarketFee } from './market/marketFee.ts'
import type { Objects } from './Objects.ts'
import { emptyOptions, putAccount } from './putAccount.ts'
import { putAsset } from './putAsset.ts'
import { accounts, fees, olderBalances, registrar, type SeedAccount, vesting } from './seed.ts'
import { amountOf, units } from './seedAmounts.ts'
import { addressesOf, keyOfSeed } from './signatures.ts'

const maxSupply = 10n ** 15n
const day = 86_400_000

/** Adds the objects of the seed to an empty chain. */
export function genesis(objects: Objects, now: number, seed: string): void {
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
      block_interval: blockInterval / 1_000,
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
  for (const asset of assets) addAsset(objects, asset, now)
  for (const account of accounts) addAccount(objects, account)
  addInitialMarkets(objects, now, seed)
  addInitialHistory(objects)
  for (const { id, seed, amount, vesting } of olderBalances) {
    const [, legacyAddress = ''] = addressesOf(keyOfSeed(seed))
    const balance = amountOf([amount, 'BTS'])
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
  const { id, owner, amount, days } = vesting
  const balance = amountOf([amount, 'BTS'])
  const period = days * 86_400
  objects.put('1.13', {
    id,
    owner,
    balance,
    policy: [
      1,
      {
        vesting_seconds: period,
        start_claim: '1970-01-01T00:00:00',
        coin_seconds_earned: String((BigInt(balance.amount) * BigInt(period)) / 3n),
        coin_seconds_earned_last_update: chainTime(now),
      },
    ],
  })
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

function addAsset(objects: Objects, seed: SeedAsset, now: number): void {
  const { id, symbol, precision, worth, pool = 0, marketFee = 0, peggedAt, isPrediction = false, about = '' } = seed
  const rate = ratio(id, precision, worth)
  const isPegged = peggedAt !== undefined || isPrediction
  const held = accounts.reduce((sum, { holds }) => sum + (holds?.[symbol] ?? 0), 0)
  const feed = {
    settlement_price: ratio(id, precision, peggedAt),
    maintenance_collateral_ratio: 1_750,
    maximum_short_squeeze_ratio: 1_100,
    core_exchange_rate: rate,
  }
  putAsset(objects, {
    id,
    symbol,
    precision,
    issuer: id === '1.3.0' ? '1.2.3' : '1.2.1066088',
    options: {
      max_supply: nodeAmount(maxSupply),
      market_fee_percent: marketFee,
      max_market_fee: nodeAmount(maxSupply),
      issuer_permissions: isPegged ? 511 : 79,
      flags: marketFee > 0 ? chargeMarketFee : 0,
      core_exchange_rate: rate,
      whitelist_authorities: [],
      blacklist_authorities: [],
      whitelist_markets: [],
      blacklist_markets: [],
      description: about,
      extensions: [],
    },
    supply: units(held, precision),
    pool: units(pool, 5),
    ...(isPegged && {
      pegged: {
        feeds: isPrediction ? [] : [[registrar, [chainTime(now), feed]]],
        options: {
          feed_lifetime_sec: 86_400,
          minimum_feeds: 1,
          force_settlement_delay_sec: 86_400,
          force_settlement_offset_percent: 100,
          maximum_force_settlement_volume: 2_000,
          short_backing_asset: '1.3.0',
          extensions: [],
        },
        is_prediction_market: isPrediction,
      },
    }),
  })
}

function addAccount(objects: Objects, seed: SeedAccount): void {
  const { id, name, passwords = [], governedBy, memoSeed, lifetimeMember, holds = {} } = seed
  const keys = (role: string) => passwords.map(password => keyOfSeed(name + role + password))
  const authority = (role: string): Authority => ({
    weight_threshold: Math.max(1, passwords.length),
    account_auths: governedBy ? [[governedBy, 1]] : [],
    key_auths: keys(role).map(key => [key, 1]),
    address_auths: [],
  })
  const [active = keyOfSeed(name)] = keys('active')
  const referrer = lifetimeMember ? id : registrar
  putAccount(objects, {
    id,
    name,
    owner: authority('owner'),
    active: authority('active'),
    options: emptyOptions(memoSeed === undefined ? active : keyOfSeed(memoSeed)),
    registrar: referrer,
    referrer,
  })
  for (const [symbol, amount] of Object.entries(holds)) {
    const { asset_id, amount: balance } = amountOf([amount, symbol])
    objects.put('2.5', { id: objects.newId('2.5'), owner: id, asset_type: asset_id, balance })
  }
}

/** The price of one unit in the core asset. Without a `worth`, the chain has the core asset on both sides. */
function ratio(id: string, precision: number, worth: number | undefined): PriceRatio {
  const side = (amount: number, asset_id: string): AssetAmount => ({ amount: nodeAmount(BigInt(amount)), asset_id })
  if (worth === undefined) return { base: side(0, '1.3.0'), quote: side(0, '1.3.0') }
  return { base: side(10 ** precision, id), quote: side(Math.round(worth * 10 ** 5), '1.3.0') }
}

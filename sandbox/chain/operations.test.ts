import type { WireOperation } from '@chainlib/chain/ChainNode'
import { beforeEach, expect, test } from 'vitest'
import { World } from '../world.ts'
import { actAs, signTransaction } from './actAs.ts'
import { seedAccount } from './seedAmounts.ts'
import { keyOfSeed } from './signatures.ts'

const [harbor, main, registrar] = ['harbor-7', 'zorb-main', 'zorb-registrar'].map(seedAccount)
const core = (amount: number) => ({ amount, asset_id: '1.3.0' })
const gold = (amount: number) => ({ amount, asset_id: '1.3.4380' })

let world: World
beforeEach(() => {
  world = new World('operations')
  world.chain.holdBlocks(true)
  return () => world.end()
})

function act(as: string, operation: string, fields: object): void {
  actAs(world.chain, as, operation, { ...fields })
  world.chain.makeBlock()
}

/** Broadcasts as harbor-7. For operations that have no extensions. */
function send(operation: WireOperation, ...signers: readonly string[]): void {
  world.chain.broadcast(signTransaction(world.chain, [operation], ['harbor-7activequiet-lantern-19', ...signers]))
  world.chain.makeBlock()
}

function balance(owner: string | undefined, asset: string): number {
  const held = [...world.chain.objects.all('2.5')].find(held => held.owner === owner && held.asset_type === asset)
  return Number(held?.balance ?? 0)
}

const supply = (asset: string) => Number(world.chain.objects.need('2.3', asset.replace('1.3.', '2.3.')).current_supply)

test('an account can become a lifetime member', () => {
  act('harbor-7', 'account_upgrade', { account_to_upgrade: harbor, upgrade_to_lifetime_member: true })
  expect(world.chain.objects.get('1.2', harbor ?? '')).toMatchObject({
    lifetime_referrer: harbor,
    membership_expiration_date: '1969-12-31T23:59:59',
  })
})

test('an asset is created, issued by its issuer and reserved by its holder', () => {
  const { options } = world.chain.objects.need('1.3', '1.3.4380')
  const core_exchange_rate = { base: core(5), quote: { amount: 7, asset_id: '1.3.1' } }
  const common_options = { ...options, max_supply: 1_000, core_exchange_rate }
  const draft = { issuer: main, symbol: 'NEWCOIN', precision: 2, common_options, is_prediction_market: false }
  act('zorb-main', 'asset_create', draft)
  const made = [...world.chain.objects.all('1.3')].find(({ symbol }) => symbol === 'NEWCOIN')
  const id = made?.id ?? ''
  expect(made?.options.core_exchange_rate.quote.asset_id).toBe(id)
  const issue = (amount: number) => ({
    issuer: main,
    asset_to_issue: { amount, asset_id: id },
    issue_to_account: harbor,
  })
  act('zorb-main', 'asset_issue', issue(900))
  expect(() => act('zorb-main', 'asset_issue', issue(101))).toThrow('must not exceed 1000')
  act('harbor-7', 'asset_reserve', { payer: harbor, amount_to_reserve: { amount: 300, asset_id: id } })
  expect([balance(harbor, id), supply(id)]).toEqual([600, 600])
})

test('a vested amount can be withdrawn once', () => {
  const [vesting] = world.chain.objects.all('1.13')
  const amount = core(Math.floor(Number(vesting?.balance.amount) / 3))
  const before = balance(harbor, '1.3.0')
  const withdraw = () => send([33, { fee: core(480_000), vesting_balance: vesting?.id, owner: harbor, amount }])
  withdraw()
  expect(balance(harbor, '1.3.0')).toBe(before + amount.amount - 480_000)
  expect(withdraw).toThrow('has vested')
})

test('the key of a balance claims it for an account', () => {
  const [older, vesting] = world.chain.objects.all('1.15')
  const claim = (id: string | undefined, seed: string, amount: unknown, signer = seed) => {
    const balance_owner_key = keyOfSeed(seed)
    const total_claimed = { amount, asset_id: '1.3.0' }
    const fields = { fee: core(0), deposit_to_account: harbor, balance_to_claim: id, balance_owner_key, total_claimed }
    send([37, fields], signer)
  }
  const before = balance(harbor, '1.3.0')
  const whole = Number(older?.balance.amount)
  expect(() => claim(older?.id, 'sandbox older balance', whole, 'another')).toThrow('missing signature')
  expect(() => claim(older?.id, 'another', whole)).toThrow('belongs to another key')
  expect(() => claim(vesting?.id, 'sandbox vesting balance', vesting?.balance.amount)).toThrow('has vested')
  claim(older?.id, 'sandbox older balance', whole)
  expect(balance(harbor, '1.3.0')).toBe(before + whole)
  expect(() => claim(older?.id, 'sandbox older balance', whole)).toThrow('does not exist')
})

test('a proposal lists the accounts that must approve it', () => {
  const op = [0, { fee: core(0), from: main, to: harbor, amount: core(5), extensions: [] }]
  const expiration_time = new Date(world.clock.now() + 3_600_000).toISOString().slice(0, 19)
  act('harbor-7', 'proposal_create', { fee_paying_account: harbor, expiration_time, proposed_ops: [{ op }] })
  expect([...world.chain.objects.all('1.10')]).toMatchObject([{ required_active_approvals: [main] }])
})

test.each<[reason: string, as: string, operation: string, fields: object]>([
  [
    'already a lifetime member',
    'zorb-registrar',
    'account_upgrade',
    { account_to_upgrade: registrar, upgrade_to_lifetime_member: true },
  ],
  [
    'no annual memberships',
    'harbor-7',
    'account_upgrade',
    { account_to_upgrade: harbor, upgrade_to_lifetime_member: false },
  ],
  ['another issuer', 'harbor-7', 'asset_issue', { issuer: harbor, asset_to_issue: gold(1), issue_to_account: harbor }],
  [
    'borrowed, not issued',
    'zorb-main',
    'asset_issue',
    { issuer: main, asset_to_issue: { amount: 1, asset_id: '1.3.113' }, issue_to_account: main },
  ],
  ['has only 0 in fees', 'zorb-main', 'asset_claim_fees', { issuer: main, amount_to_claim: gold(1) }],
  [
    'insufficient balance',
    'marble-21',
    'asset_fund_fee_pool',
    { from_account: seedAccount('marble-21'), asset_id: '1.3.4380', amount: 90_000_001 },
  ],
])('refuses: %s', (reason, as, operation, fields) => {
  expect(() => act(as, operation, fields)).toThrow(reason)
})

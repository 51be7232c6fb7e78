/*
 * Holds the rules by which transfers, account changes and withdrawals from locked balances are
 * charged and carried out. A row ties an operation name to its typed fields and to functions over
 * them: actor and byOwner select the authority to be met, feeName and paidBytes serve the fee, and
 * apply does the work. Within apply the checks come before the first write. Where time matters, it
 * is read from object 2.1.0 and not from the system clock, so the result depends on the chain's
 * state alone.
 */
import { msOfTime, nodeAmount } from './amounts.ts'
import { checkAuthority } from './authority.ts'
import { give, take } from './balances.ts'
import {
  accountOptions,
  asset,
  authority,
  encode,
  flag,
  id,
  memo,
  nothing,
  optional,
  publicKey,
  text,
  uint16,
} from './encode.ts'
import { accountBy } from './lookups.ts'
import { isCheapName, isName } from './names.ts'
import { memberForLife, putAccount } from './putAccount.ts'
import { account, checkAmount, done, type Row, row } from './row.ts'
import { addressesOf } from './signatures.ts'
import { coinSecondsEarned, vested } from './vested.ts'

export const accountRows: readonly Row[] = [
  row(
    'transfer',
    { fee: asset, from: account, to: account, amount: asset, memo: optional(memo), extensions: nothing },
    {
      actor: ({ from }) => from,
      // A memo is paid for by its encoded size plus the one byte that leads a present optional
      // value: 40 bytes give 41, no memo gives 0.
      paidBytes: ({ memo: sent }) => (sent ? 1 + encode(memo, sent).length : 0),
      others: ({ to }) => [to],
      apply({ from, to, amount, memo: sent }, objects, { transfer }) {
        objects.need('1.2', to)
        checkAmount(objects, amount)
        if (from === to) throw new Error('an account cannot pay itself')
        take(objects, from, amount)
        give(objects, to, amount)
        // Called last, when take and give have both returned without throwing.
        transfer({ from, to, amount, memo: sent })
        return done
      },
    },
  ),

  row(
    'account_create',
    {
      fee: asset,
      registrar: account,
      referrer: account,
      referrer_percent: uint16,
      name: text,
      owner: authority,
      active: authority,
      options: accountOptions,
      extensions: nothing,
    },
    {
      actor: ({ registrar }) => registrar,
      feeName: ({ name }) => (isCheapName(name) ? 'basic_fee' : 'premium_fee'),
      paidBytes: ({ owner, active, options }) =>
        encode(authority, owner).length + encode(authority, active).length + encode(accountOptions, options).length,
      // The new account's id is not among the fields, so it is taken from the second argument,
      // which is unpacked like the pair [1, id] that apply returns.
      others: ({ referrer }, [, made]) => [referrer, String(made)],
      apply({ registrar, referrer, referrer_percent, name, owner, active, options }, objects) {
        if (!isName(name)) throw new Error(`"${name}" is not an account name`)
        if (accountBy(objects, name)) throw new Error(`the name "${name}" is taken`)
        // Membership for life has no flag of its own: it shows in lifetime_referrer being the
        // account's own id.
        if (objects.need('1.2', registrar).lifetime_referrer !== registrar)
          throw new Error('only a lifetime member may register accounts')
        if (referrer_percent > 10_000) throw new Error('referrer_percent must not exceed 10000')
        checkAuthority(objects, owner)
        checkAuthority(objects, active)
        objects.need('1.2', options.voting_account)
        // Requested only when the name, the registrar and both authorities have passed, so a
        // refused account does not use up an id.
        const id = objects.newId('1.2')
        putAccount(objects, { id, name, owner, active, options, registrar, referrer })
        return [1, id]
      },
    },
  ),

  row(
    'account_update',
    {
      fee: asset,
      account,
      owner: optional(authority),
      active: optional(authority),
      new_options: optional(accountOptions),
      extensions: nothing,
    },
    {
      actor: ({ account }) => account,
      // With a new owner authority, authoritiesOf returns only the owner authority, so the active
      // keys alone do not suffice. Without one, either authority will do.
      byOwner: ({ owner }) => owner !== undefined,
      paidBytes: ({ owner, active, new_options }) =>
        (owner ? encode(authority, owner).length : 0) +
        (active ? encode(authority, active).length : 0) +
        (new_options ? encode(accountOptions, new_options).length : 0),
      apply({ account, owner, active, new_options }, objects) {
        if (!owner && !active && !new_options) throw new Error('nothing to update')
        // Only the authorities being replaced are checked. Two keys of weight 1 with a threshold
        // of 3 are refused here, since nobody could ever sign for the account with them.
        for (const changed of [owner, active]) if (changed) checkAuthority(objects, changed)
        if (new_options) objects.need('1.2', new_options.voting_account)
        const before = objects.need('1.2', account)
        // The spread keeps the id, the name and the other fields, and each ?? falls back to the
        // stored value when a field was left out.
        objects.put('1.2', {
          ...before,
          owner: owner ?? before.owner,
          active: active ?? before.active,
          options: new_options ?? before.options,
        })
        return done
      },
    },
  ),

  row(
    'account_upgrade',
    { fee: asset, account_to_upgrade: account, upgrade_to_lifetime_member: flag, extensions: nothing },
    {
      actor: ({ account_to_upgrade }) => account_to_upgrade,
      feeName: ({ upgrade_to_lifetime_member }) =>
        upgrade_to_lifetime_member ? 'membership_lifetime_fee' : 'membership_annual_fee',
      apply({ account_to_upgrade, upgrade_to_lifetime_member }, objects) {
        const before = objects.need('1.2', account_to_upgrade)
        if (!upgrade_to_lifetime_member) throw new Error('there is no membership by the year any more')
        // Stops a member from paying the fee for a second upgrade that would change nothing.
        if (before.lifetime_referrer === before.id) throw new Error(`${before.name} is a member for life already`)
        objects.put('1.2', { ...before, lifetime_referrer: before.id, membership_expiration_date: memberForLife })
        return done
      },
    },
  ),

  row(
    'vesting_balance_withdraw',
    { fee: asset, vesting_balance: id('1.13'), owner: account, amount: asset },
    {
      actor: ({ owner }) => owner,
      apply({ vesting_balance, owner, amount }, objects) {
        checkAmount(objects, amount)
        const held = objects.need('1.13', vesting_balance)
        const now = objects.need('2.1', '2.1.0').time
        if (held.owner !== owner) throw new Error(`${vesting_balance} belongs to somebody else`)
        if (held.balance.asset_id !== amount.asset_id) throw new Error(`${vesting_balance} holds another asset`)
        const [kind, policy] = held.policy
        // The policy's value may be a number or a text, and Number takes both. If vesting_seconds
        // is absent the result is NaN, which BigInt refuses with a RangeError.
        const period = BigInt(Number(policy['vesting_seconds']))
        const earned = coinSecondsEarned(held, msOfTime(now))
        const wanted = BigInt(amount.amount)
        // Compares products instead of dividing first, so no rounding decides the case. With a
        // period of 60 and 630 earned, 10 costs 600 and passes, 11 costs 660 and throws; the
        // message rounds 10.5 down to 10.
        if (wanted * period > earned) throw new Error(`only ${earned / period} of ${vesting_balance} is free by now`)
        // In the example above, withdrawing 10 leaves 30 coin-seconds, which count towards the
        // next withdrawal. They are stored as text because JSON cannot hold a bigint. The new
        // update time makes later earnings start from now.
        objects.put('1.13', {
          ...held,
          balance: { ...amount, amount: nodeAmount(BigInt(held.balance.amount) - wanted) },
          policy: [
            kind,
            {
              ...policy,
              coin_seconds_earned: String(earned - wanted * period),
              coin_seconds_earned_last_update: now,
            },
          ],
        })
        give(objects, owner, amount)
        return done
      },
    },
  ),

  row(
    'balance_claim',
    {
      fee: asset,
      deposit_to_account: account,
      balance_to_claim: id('1.15'),
      balance_owner_key: publicKey,
      total_claimed: asset,
    },
    {
      actor: ({ deposit_to_account }) => deposit_to_account,
      extraKey: ({ balance_owner_key }) => balance_owner_key,
      apply({ deposit_to_account, balance_to_claim, balance_owner_key, total_claimed }, objects) {
        checkAmount(objects, total_claimed)
        const held = objects.need('1.15', balance_to_claim)
        // The balance records an address as its owner and not the key itself. addressesOf yields
        // several for a key, and a match with one is enough.
        if (!addressesOf(balance_owner_key).includes(held.owner))
          throw new Error(`${balance_to_claim} belongs to another key`)
        if (held.balance.asset_id !== total_claimed.asset_id) throw new Error(`${balance_to_claim} holds another asset`)
        const now = objects.need('2.1', '2.1.0').time
        const free = BigInt(vested(held, msOfTime(now)).amount)
        const wanted = BigInt(total_claimed.amount)
        if (wanted > free) throw new Error(`only ${free} of ${balance_to_claim} is free by now`)
        const rest = BigInt(held.balance.amount) - wanted
        const balance = { ...held.balance, amount: nodeAmount(rest) }
        // Tested after the limit above, so rest is what really remains. A balance of 80 without a
        // policy accepts a claim of 80 and refuses one of 30.
        if (rest > 0n && !held.vesting_policy) throw new Error(`${balance_to_claim} is claimed as a whole`)
        // A balance object exists only while something is left in it. For a partial claim,
        // last_claim_date records when the rest was last drawn on.
        if (rest === 0n) objects.remove(held.id)
        else objects.put('1.15', { ...held, balance, last_claim_date: now })
        give(objects, deposit_to_account, total_claimed)
        return done
      },
    },
  ),
]

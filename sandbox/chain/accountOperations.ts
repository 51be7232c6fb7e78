/*
 * Defines how transfers, account changes and claims of locked balances alter the chain's objects.
 * Each definition joins a field layout with small functions that derive such things as the acting
 * account, the fee name and the bytes to pay for, and with apply, which makes the change. apply
 * runs its own checks before its first write, so an operation they refuse leaves the objects as
 * they were. An operation that creates an object returns its id, the others return done.
 */
import { msOfTime, nodeAmount } from './amounts.ts'
import { checkAuthority } from './authority.ts'
import { credit, debit } from './balances.ts'
import { account, checkAmount, defineOperation, done, type OperationDefinition } from './defineOperation.ts'
import {
  accountOptions,
  asset,
  authority,
  encode,
  flag,
  id,
  memo,
  noExtensions,
  optional,
  publicKey,
  text,
  uint16,
} from './encode.ts'
import { accountBy } from './lookups.ts'
import { isCheapName, isName } from './names.ts'
import { lifetimeMembership, putAccount } from './putAccount.ts'
import { addressesOf } from './signatures.ts'
import { coinSecondsEarned, vested } from './vested.ts'

export const accountOperations: readonly OperationDefinition[] = [
  defineOperation(
    'transfer',
    { fee: asset, from: account, to: account, amount: asset, memo: optional(memo), extensions: noExtensions },
    {
      actor: ({ from }) => from,
      // The extra 1 stands for the byte that leads an optional value when it is present: a memo
      // that encodes to 60 bytes counts as 61, a missing one as 0.
      paidBytes: ({ memo: memoData }) => (memoData ? 1 + encode(memo, memoData).length : 0),
      otherAccounts: ({ to }) => [to],
      apply({ from, to, amount, memo: memoData }, objects, { transfer }) {
        objects.need('1.2', to)
        checkAmount(objects, amount)
        if (from === to) throw new Error('an account cannot pay itself')
        debit(objects, from, amount)
        credit(objects, to, amount)
        // Comes after both balance changes, so a transfer that throws in one of them is not
        // reported.
        transfer({ from, to, amount, memo: memoData })
        return done
      },
    },
  ),

  defineOperation(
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
      extensions: noExtensions,
    },
    {
      actor: ({ registrar }) => registrar,
      feeName: ({ name }) => (isCheapName(name) ? 'basic_fee' : 'premium_fee'),
      paidBytes: ({ owner, active, options }) =>
        encode(authority, owner).length + encode(authority, active).length + encode(accountOptions, options).length,
      otherAccounts: ({ referrer }, [, newId]) => [referrer, String(newId)],
      apply({ registrar, referrer, referrer_percent, name, owner, active, options }, objects) {
        if (!isName(name)) throw new Error(`"${name}" is not an account name`)
        if (accountBy(objects, name)) throw new Error(`the name "${name}" is taken`)
        // A lifetime member is its own lifetime_referrer, which is what account_upgrade writes. An
        // account that points to another one may not register anybody.
        if (objects.need('1.2', registrar).lifetime_referrer !== registrar)
          throw new Error('only a lifetime member may register accounts')
        // The uint16 field admits values up to 65535, so the lower limit needs a check of its own.
        // 10000 itself still passes.
        if (referrer_percent > 10_000) throw new Error('referrer_percent must not exceed 10000')
        checkAuthority(objects, owner)
        checkAuthority(objects, active)
        objects.need('1.2', options.voting_account)
        const id = objects.newId('1.2')
        putAccount(objects, { id, name, owner, active, options, registrar, referrer })
        return [1, id]
      },
    },
  ),

  defineOperation(
    'account_update',
    {
      fee: asset,
      account,
      owner: optional(authority),
      active: optional(authority),
      new_options: optional(accountOptions),
      extensions: noExtensions,
    },
    {
      actor: ({ account }) => account,
      // Replacing the owner authority takes the present owner authority. For other updates
      // authoritiesOf accepts the active one as well.
      byOwner: ({ owner }) => owner !== undefined,
      paidBytes: ({ owner, active, new_options }) =>
        (owner ? encode(authority, owner).length : 0) +
        (active ? encode(authority, active).length : 0) +
        (new_options ? encode(accountOptions, new_options).length : 0),
      apply({ account, owner, active, new_options }, objects) {
        if (!owner && !active && !new_options) throw new Error('nothing to update')
        for (const authority of [owner, active]) if (authority) checkAuthority(objects, authority)
        if (new_options) objects.need('1.2', new_options.voting_account)
        const previous = objects.need('1.2', account)
        // Fields that were left out keep their previous value. One that is given replaces the old
        // one as a whole: new_options is not merged with the options before it.
        objects.put('1.2', {
          ...previous,
          owner: owner ?? previous.owner,
          active: active ?? previous.active,
          options: new_options ?? previous.options,
        })
        return done
      },
    },
  ),

  defineOperation(
    'account_upgrade',
    { fee: asset, account_to_upgrade: account, upgrade_to_lifetime_member: flag, extensions: noExtensions },
    {
      actor: ({ account_to_upgrade }) => account_to_upgrade,
      feeName: ({ upgrade_to_lifetime_member }) =>
        upgrade_to_lifetime_member ? 'membership_lifetime_fee' : 'membership_annual_fee',
      apply({ account_to_upgrade, upgrade_to_lifetime_member }, objects) {
        const member = objects.need('1.2', account_to_upgrade)
        if (!upgrade_to_lifetime_member) throw new Error('there are no annual memberships any more')
        if (member.lifetime_referrer === member.id) throw new Error(`${member.name} is already a lifetime member`)
        // Pointing lifetime_referrer at the account itself is the mark that account_create and the
        // check above look for. It is written together with the expiration date, so the two cannot
        // disagree.
        objects.put('1.2', { ...member, lifetime_referrer: member.id, membership_expiration_date: lifetimeMembership })
        return done
      },
    },
  ),

  defineOperation(
    'vesting_balance_withdraw',
    { fee: asset, vesting_balance: id('1.13'), owner: account, amount: asset },
    {
      actor: ({ owner }) => owner,
      apply({ vesting_balance, owner, amount }, objects) {
        checkAmount(objects, amount)
        const held = objects.need('1.13', vesting_balance)
        const now = objects.need('2.1', '2.1.0').time
        if (held.owner !== owner) throw new Error(`${vesting_balance} belongs to another account`)
        if (held.balance.asset_id !== amount.asset_id) throw new Error(`${vesting_balance} holds another asset`)
        const [type, policy] = held.policy
        const period = BigInt(Number(policy['vesting_seconds']))
        const earned = coinSecondsEarned(held, msOfTime(now))
        const claimed = BigInt(amount.amount)
        // Coin-seconds are an amount multiplied by seconds, so withdrawing costs claimed * period
        // of them. With a period of 100 and 1000 earned, 10 can go, while 11 would cost 1100 and
        // throws with "only 10". A period of 0 makes the cost 0, so the division in the message is
        // not reached.
        if (claimed * period > earned) throw new Error(`only ${earned / period} of ${vesting_balance} has vested`)
        // Balance, coin-seconds and update time change in one put. Withdrawing 4 in the example
        // above leaves 600 coin-seconds as of now. If the old time stayed, the span up to now
        // would be counted a second time.
        objects.put('1.13', {
          ...held,
          balance: { ...amount, amount: nodeAmount(BigInt(held.balance.amount) - claimed) },
          policy: [
            type,
            {
              ...policy,
              coin_seconds_earned: String(earned - claimed * period),
              coin_seconds_earned_last_update: now,
            },
          ],
        })
        credit(objects, owner, amount)
        return done
      },
    },
  ),

  defineOperation(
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
      // The balance belongs to a key and not to an account, so the key is named here in addition
      // to the actor.
      extraKey: ({ balance_owner_key }) => balance_owner_key,
      apply({ deposit_to_account, balance_to_claim, balance_owner_key, total_claimed }, objects) {
        checkAmount(objects, total_claimed)
        const held = objects.need('1.15', balance_to_claim)
        if (!addressesOf(balance_owner_key).includes(held.owner))
          throw new Error(`${balance_to_claim} belongs to another key`)
        if (held.balance.asset_id !== total_claimed.asset_id) throw new Error(`${balance_to_claim} holds another asset`)
        const now = objects.need('2.1', '2.1.0').time
        const vestedAmount = BigInt(vested(held, msOfTime(now)).amount)
        const claimed = BigInt(total_claimed.amount)
        if (claimed > vestedAmount) throw new Error(`only ${vestedAmount} of ${balance_to_claim} has vested`)
        const rest = BigInt(held.balance.amount) - claimed
        const balance = { ...held.balance, amount: nodeAmount(rest) }
        // Without a vesting policy only the full amount can be claimed: taking 200 of 500 would
        // leave 300 and throws. With a policy, the 300 stay under the same id.
        if (rest > 0n && !held.vesting_policy) throw new Error(`${balance_to_claim} is claimed as a whole`)
        // An emptied balance is removed instead of being kept at zero, so claiming it again fails
        // at the lookup. Otherwise the claim date is stored with the rest.
        if (rest === 0n) objects.remove(held.id)
        else objects.put('1.15', { ...held, balance, last_claim_date: now })
        credit(objects, deposit_to_account, total_claimed)
        return done
      },
    },
  ),
]

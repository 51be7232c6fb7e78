import type { VestingBalance } from '@chainlib/chain/objects'
import type { ClaimableBalance } from '@domain/wallet/balanceClaims'
import { findAccount } from './findOnChain'
import type { NewOperation, Outcome } from './operations'
import { sendOperations } from './sendOperations'

/** Returns how much has vested. Each unit earns a coin-second per second, and has vested after the vesting time. */
export function vestedAmount({ balance, policy: [, policy] }: VestingBalance): bigint {
  const held = BigInt(balance.amount)
  const seconds = BigInt(String(policy['vesting_seconds'])) || 1n
  const vested = BigInt(String(policy['coin_seconds_earned'])) / seconds
  return vested < held ? vested : held
}

/** Pays out what has vested so far. With `forceAll` it asks for everything, and the chain decides. */
export function claimVestingBalance(account: string, cvb: VestingBalance, forceAll = false): Promise<Outcome> {
  const amount = forceAll ? cvb.balance.amount : vestedAmount(cvb)
  const withdrawal = { owner: account, vesting_balance: cvb.id, amount: { ...cvb.balance, amount } }
  return sendOperations([['vesting_balance_withdraw', withdrawal]])
}

export interface OwnedBalance extends ClaimableBalance {
  /** The key of the local wallet that the balance belongs to. */
  readonly public_key_string: string
}

/** Whether there is something to claim. Right after a claim nothing has vested. */
const isDue = ({ vested_balance }: OwnedBalance) => !vested_balance || BigInt(vested_balance.amount) > 0n

/** Moves balances that belong to keys into an account, all in one transaction. */
export async function importBalance(account_name_or_id: string, balances: readonly OwnedBalance[]): Promise<Outcome> {
  const { id: deposit_to_account } = await findAccount(account_name_or_id)
  const due = balances.filter(isDue)
  if (due.length === 0) throw new Error('No balances to claim')
  const operations = due.map(({ id, balance, vested_balance, public_key_string }): NewOperation => {
    const total_claimed = vested_balance ?? balance
    if (total_claimed.asset_id !== balance.asset_id) {
      throw new Error('Vested balance record and balance record asset_id missmatch')
    }
    const owned = { balance_to_claim: id, balance_owner_key: public_key_string }
    return ['balance_claim', { deposit_to_account, ...owned, total_claimed }]
  })
  const signers = [...new Set(due.map(balance => balance.public_key_string))]
  return sendOperations(operations, { signers, expiresIn: 15 * 60 + due.length })
}

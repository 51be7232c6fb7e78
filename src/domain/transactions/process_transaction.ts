import { chainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { findSigners, type PotentialSigners, type Signer } from '@chainlib/chain/transaction/signers'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { toWire } from '@chainlib/chain/transaction/toWire'
import { ChainTypes } from '@chainlib/serializer/ChainTypes'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { signersOf } from '@domain/wallet/keys/accountKeys'
import { keyring } from '@domain/wallet/keys/keyring'
import { signingWallet } from '@domain/wallet/keys/signingWallet'
import { isOnPhone, requestUnlock } from '@domain/wallet/keys/unlock'
import type { AbortState } from './operations'
import { type CoarseFee, payerOf, readDueFees, withPayableFees } from './payableFees'
import { reasonOf } from './reasonOf'
import { sufficientKeys } from './sufficientKeys'

/** What the confirm dialog needs besides the transaction. */
export interface Prepared {
  /** Requests the keys that can sign. Resolves to false if the user does not unlock them. */
  readonly unlock: () => Promise<boolean>
  /** Returns the private keys that must sign; none if the transaction has been signed, or has its keys. */
  readonly findSigners: () => Promise<readonly Signer[]>
  readonly coarseFee?: CoarseFee | undefined
}

/**
 * Prepares a transaction for the confirm dialog: requests the keys that can sign it, and sets the fees, in assets that the payers
 * have. Resolves to undefined if the user does not unlock the keys, or has left. `signer_pubkeys` are keys of the local wallet that
 * the node cannot find.
 */
export async function process_transaction(
  tr: TransactionBuilder,
  signer_pubkeys?: readonly string[],
  signal?: AbortState,
): Promise<Prepared | undefined> {
  const reading = answerOf(() => Promise.all([tr.get_potential_signatures(), readDueFees(tr.operations)]))
  // Thrown below.
  reading.catch(() => {})
  // The user types the password while the node answers, which first has to name the accounts that may sign for the payer. Without a
  // connection there is nothing to type it for.
  const expected = signer_pubkeys ?? (await expectedKeys(tr))
  const isExpected = expected.length > 0 && isOnPhone(expected)
  if (isExpected && !signal?.aborted && chainNode()) {
    if (!(await requestUnlock(expected))) return undefined
    // Another device has changed the keys during the question: the node may have named the previous ones.
    if (!keyring.isOpen(expected)) return process_transaction(tr, signer_pubkeys, signal)
  }
  const [potential, due] = await reading
  if (signal?.aborted) return undefined

  const possible = keysOf(potential)
  // The chain cache may have had keys that the payer has replaced since.
  const known = isExpected ? expected.filter(key => possible.includes(key)) : []
  const needs = [signer_pubkeys ?? known, possible].filter(keys => keys.length > 0)
  const hasKeys = () => tr.signed || tr.signer_private_keys.length > 0
  const unlock = async () => {
    if (!hasKeys()) for (const keys of needs) if (!(await requestUnlock(keys))) return false
    return true
  }
  if (!(await unlock())) return undefined
  const { operations, coarseFee } = await withPayableFees(tr.operations, due)
  tr.operations = operations
  return {
    unlock,
    coarseFee,
    async findSigners() {
      if (hasKeys()) return []
      const signers = await answerOf(() => findSigners(tr, signingWallet, potential, signer_pubkeys))
      // The account may have got other keys since the tap.
      if (signers.length === 0) throw new UserError(text('wallet.no_key'))
      return signers
    },
  }
}

/**
 * Returns the public keys of which one is needed, as far as the chain cache has the accounts that pay: their own ones, and those of others
 * that suffice without them.
 */
async function expectedKeys(tr: TransactionBuilder): Promise<readonly string[]> {
  const operations = tr.operations.map(toWire)
  const update = ChainTypes.operations.number('account_update')
  // Only the owner can name new owner keys.
  const isForOwner = operations.some(([id, { owner }]) => id === update && owner !== undefined)
  const names = new Set(operations.map(payerOf))
  const accounts = [...names].flatMap(name => ChainStore.getAccount(name) ?? [])
  const payers = isForOwner ? accounts.map(account => ({ ...account, active: account.owner })) : accounts
  const others = await Promise.all(payers.map(sufficientKeys))
  return [...new Set([...payers.flatMap(signersOf), ...others.flat()])]
}

function keysOf({ pubkeys, addys }: PotentialSigners): readonly string[] {
  const { addresses } = AddressIndex.getState()
  return [...pubkeys, ...addys.flatMap(address => addresses.get(address) ?? [])]
}

/** Waits for answers of the node. Throws a `UserError` if one is missing. */
async function answerOf<Result>(ask: () => Promise<Result>): Promise<Result> {
  try {
    return await ask()
  } catch (cause) {
    throw new UserError(reasonOf(cause), { cause })
  }
}

import { nodeAnswer } from '@chainlib/chain/ChainNode'
import { addWalletSigners } from '@chainlib/chain/transaction/signers'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { AddressIndex } from '@domain/wallet/keys/AddressIndex'
import { signingWallet } from '@domain/wallet/keys/signingWallet'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import type { Leaving } from './operations'
import { readDueFees, withPayableFees } from './payableFees'
import { reasonOf } from './reasonOf'

/** Adds the private keys that must sign. Resolves to false if they are locked and the user does not unlock them. */
export type AddSigners = () => Promise<boolean>

/**
 * Prepares a transaction for the confirm dialog: requests the keys that can sign it, then sets the fees, in assets that the
 * payers have. Resolves to undefined if the user does not unlock the keys, or has left. `signer_pubkeys` are keys of the local
 * wallet that the node cannot find.
 */
export async function process_transaction(
  tr: TransactionBuilder,
  signer_pubkeys?: readonly string[],
  signal?: Leaving,
): Promise<AddSigners | undefined> {
  const [named, due] = await answerOf(() => Promise.all([signingKeysOf(tr), readDueFees(tr.operations)]))
  if (signal?.aborted) return undefined
  const unlock = async () => {
    for (const keys of [signer_pubkeys ?? [], named]) if (keys.length > 0 && !(await requestUnlock(keys))) return false
    return true
  }
  if (!(await unlock())) return undefined
  tr.operations = await withPayableFees(tr.operations, due)
  await answerOf(() => tr.set_required_fees())
  return async () => {
    // Signed bytes are sent again after a refusal, and with `keepsKeys` the keys were added before the dialog.
    if (tr.signed || tr.signer_private_keys.length > 0) return true
    if (!(await unlock())) return false
    await answerOf(() => addWalletSigners(tr, signingWallet, signer_pubkeys))
    if (tr.signer_private_keys.length === 0) throw new UserError(text('wallet.no_key'))
    return true
  }
}

/** Returns the public keys that can sign for the accounts that act. */
async function signingKeysOf(tr: TransactionBuilder): Promise<readonly string[]> {
  const { pubkeys, addys } = await tr.get_potential_signatures()
  const { addresses } = AddressIndex.getState()
  return [...pubkeys, ...addys.flatMap(address => addresses.get(address) ?? [])]
}

/** Like `nodeAnswer`, but throws a `UserError`. */
async function answerOf<Result>(ask: () => Promise<Result>): Promise<Result> {
  try {
    return await nodeAnswer(ask())
  } catch (cause) {
    throw new UserError(reasonOf(cause), { cause })
  }
}

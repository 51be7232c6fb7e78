import { addWalletSigners } from '@chainlib/chain/transaction/signers'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { signingWallet } from '@domain/wallet/signingWallet'
import { requestUnlock } from '@domain/wallet/unlock'
import { reasonOf } from './reasonOf'

/**
 * Makes a transaction ready to be confirmed: open keys, fees, signers. Throws with a text for the user.
 * False: the user did not want to unlock. `signer_pubkeys` are keys that the node cannot name by itself.
 */
export async function process_transaction(
  tr: TransactionBuilder,
  signer_pubkeys?: readonly string[],
): Promise<boolean> {
  if (!(await requestUnlock())) return false
  try {
    await tr.set_required_fees()
    await addWalletSigners(tr, signingWallet, signer_pubkeys)
  } catch (cause) {
    throw new Error(reasonOf(cause), { cause })
  }
  return true
}

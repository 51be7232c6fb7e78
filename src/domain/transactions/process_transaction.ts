import { ConnectionError } from '@chainlib/chain/ChainNode'
import { addWalletSigners } from '@chainlib/chain/transaction/signers'
import type { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { UserError } from '@core/UserError'
import { withTimeout } from '@core/withTimeout'
import { signingWallet } from '@domain/wallet/keys/signingWallet'
import { requestUnlock } from '@domain/wallet/keys/unlock'
import { reasonOf } from './reasonOf'

const TIMEOUT_MS = 15_000

/**
 * Makes a transaction ready to be confirmed: open keys, fees, signers. Throws with a text for the user.
 * False: the user did not want to unlock. `signer_pubkeys` are keys that the node cannot name by itself.
 */
export async function process_transaction(
  tr: TransactionBuilder,
  signer_pubkeys?: readonly string[],
): Promise<boolean> {
  if (!(await requestUnlock())) return false
  const prepare = async () => {
    await tr.set_required_fees()
    await addWalletSigners(tr, signingWallet, signer_pubkeys)
  }
  try {
    // An answer can get lost though the line lives on. It must not hold the user's button.
    await withTimeout(prepare(), TIMEOUT_MS, new ConnectionError('The node keeps silent'))
  } catch (cause) {
    throw new UserError(reasonOf(cause), { cause })
  }
  return true
}

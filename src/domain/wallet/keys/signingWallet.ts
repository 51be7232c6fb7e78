import type { SigningWallet } from '@chainlib/chain/transaction/signers'
import { AddressIndex } from './AddressIndex'
import { keyring } from './keyring'
import { PrivateKeyStore } from './PrivateKeyStore'

/** For `addWalletSigners`. */
export const signingWallet: SigningWallet = {
  /** Those that are open now. If none is, those that the user has, so that the failure names a key. */
  getPubkeys_having_PrivateKey(pubkeys, addys = []) {
    const { addresses } = AddressIndex.getState()
    const named = new Set([...pubkeys, ...addys.flatMap(address => addresses.get(address) ?? [])])
    const open = [...named].filter(pubkey => keyring.find(pubkey))
    return open.length > 0 ? open : [...named].filter(PrivateKeyStore.hasKey)
  },

  getPrivateKey: pubkey => keyring.find(pubkey),
}

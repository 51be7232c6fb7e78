import type { SigningWallet } from '@chainlib/chain/transaction/signers'
import { AddressIndex } from './AddressIndex'
import { keyring } from './keyring'

/** Gives `findSigners` access to the open keys. */
export const signingWallet: SigningWallet = {
  /** Returns only open keys. */
  getPubkeys_having_PrivateKey(pubkeys, addys = []) {
    const { addresses } = AddressIndex.getState()
    const named = new Set([...pubkeys, ...addys.flatMap(address => addresses.get(address) ?? [])])
    return [...named].filter(pubkey => keyring.find(pubkey))
  },

  getPrivateKey: pubkey => keyring.find(pubkey),
}

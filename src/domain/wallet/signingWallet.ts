import type { SigningWallet } from '@chainlib/chain/transaction/signers'

/** For `addWalletSigners`. */
export const signingWallet: SigningWallet = {
  getPubkeys_having_PrivateKey: () => [],
  getPrivateKey: () => undefined,
}

import type { PrivateKey, PublicKey } from '@chainlib/ecc'

/** `account`: a key that can act for the current account. `wallet`: the local wallet itself, to save and derive keys. */
export type UnlockNeed = 'account' | 'wallet'

/** The only place that holds open keys. */
export const keyring = {
  /** Only what can be used now: keys of the login, then those of the open wallet. */
  find(_publicKey: string | PublicKey): PrivateKey | undefined {
    throw new Error('keyring')
  },
  /** Without a need: any key at all. */
  isOpen(_need?: UnlockNeed): boolean {
    throw new Error('keyring')
  },
  /** Forgets every key. Who waits for an unlock goes on waiting: lock buttons and log-out take `WalletUnlockActions.lock`. */
  lock(): void {},
  /** Forgets what the unlock dialog has opened since it came up. For a dialog that stays, after a refused login. */
  takeBack(): void {},
  /** Whoever knows the current account's name hands it in. */
  account(_current: () => string | undefined): void {},
}

import { BaseStore } from '@core/BaseStore'
import type { UnlockNeed } from './keyring'

interface State {
  /** What the dialog is to open. It is on screen while there is a need. */
  readonly need: UnlockNeed | undefined
  /** No key at all is open. */
  readonly locked: boolean
}

/** Tells also of every change of the open keys: whoever shows a memo listens to the whole state. */
export const WalletUnlockStore = new (class extends BaseStore<State> {})({ need: undefined, locked: true })

/** The user wants something. False: there is no key, and the errand ends here. Replaces an older request, which gets false. */
export function requestUnlock(_need: UnlockNeed = 'account'): Promise<boolean> {
  throw new Error('requestUnlock')
}

/** The app wants something in the background. Waits with the dialog that is on screen, or opens one; replaces nobody. */
export function joinUnlock(_need: UnlockNeed = 'account'): Promise<boolean> {
  throw new Error('joinUnlock')
}

/**
 * The dialog's check of what was typed: the password or a private key of the current account, or the wallet's password.
 * Answers what it has opened; undefined when that is nothing of use. The current account must be in the cache.
 */
export function unlockWith(_secret: string): UnlockNeed | undefined {
  throw new Error('unlockWith')
}

export const WalletUnlockActions = {
  /** A login is complete: answers each waiting request by whether its need is met. */
  change(): void {},
  /** The dialog was dismissed: forgets what it has opened and answers false. */
  cancel(): void {},
  /** Forgets every key and answers false. Also for the log-out. */
  lock(): void {},
}

import { BaseStore } from '@core/BaseStore'
import { AccountStore } from '@domain/user/AccountStore'

interface State {
  /** Accounts of the wallet's keys, of which the user can name their own. The question shows while there are any. */
  readonly choices: readonly string[]
}

/**
 * Asks which account is the user's, where the keys of a wallet open only accounts that the user has not had with it. Nothing on
 * the chain tells: anyone can let a known public key sign for an account of theirs, and gets what is paid to it.
 */
class Store extends BaseStore<State> {
  constructor() {
    super({ choices: [] })
    let account = AccountStore.getState().currentAccount
    // Also after a login.
    AccountStore.listen(({ currentAccount }) => {
      if (currentAccount !== undefined && currentAccount !== account) this.ask([])
      account = currentAccount
    })
  }

  /** Replaces the question. Without choices it closes. */
  ask(choices: readonly string[]): void {
    this.setState({ choices })
  }
}

export const OwnAccountStore = new Store()

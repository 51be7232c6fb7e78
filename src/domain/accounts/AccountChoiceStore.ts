import { BaseStore } from '@core/BaseStore'
import { AccountStore } from '@domain/user/AccountStore'

interface State {
  /** Accounts of the wallet's keys, without the current one. The question shows while there are any. */
  readonly choices: readonly string[]
}

/**
 * Asks which account of the wallet's keys to open. Nothing on the chain tells whose they are: anyone can let a known public key
 * sign for an account of theirs, and gets what is paid to it.
 */
class Store extends BaseStore<State> {
  constructor() {
    super({ choices: [] })
    // A login answers the question, and a log-out in another page withdraws it.
    AccountStore.onChanged(() => this.ask([]))
  }

  /** Replaces the question. Without choices it closes. */
  ask(choices: readonly string[]): void {
    this.setState({ choices })
  }
}

export const AccountChoiceStore = new Store()

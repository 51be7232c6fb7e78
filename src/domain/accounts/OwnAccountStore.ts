import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { BaseStore } from '@core/BaseStore'
import { AccountStore } from '@domain/user/AccountStore'

interface State {
  /** Accounts of the wallet's keys, without the current one, oldest first. The question shows while there are any. */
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
    this.setState({ choices: [...choices].sort((one, other) => ageRank(one) - ageRank(other)) })
  }
}

/**
 * The chain numbers its accounts in the order of their creation. Others learn a public key from an account that has it: theirs are
 * younger than the user's, and must not stand above it.
 */
function ageRank(name: string): number {
  return Number(ChainStore.getAccount(name)?.id.split('.').at(-1) ?? Number.MAX_SAFE_INTEGER)
}

export const OwnAccountStore = new Store()

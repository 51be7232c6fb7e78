import { BaseStore } from '@core/BaseStore'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'

interface State {
  /** The services want a login and its keys are open. `UnlockWallet` runs it. */
  readonly isWanted: boolean
  /** Logins under way. */
  readonly attempts: number
}

/** The login at the services. */
class Store extends BaseStore<State> {
  /** From a login since the start. One that is left from an earlier start saves no login. */
  #token: string | undefined

  constructor() {
    super({ isWanted: false, attempts: 0 })
    AccountStore.listen(({ token }) => {
      if (token !== this.#token) this.#token = undefined
    })
  }

  get isHeld(): boolean {
    return this.#token !== undefined
  }

  get isOpening(): boolean {
    return this.getState().attempts > 0
  }

  readonly hold = (token: string): void => {
    this.#token = token
    AccountActions.setToken(token)
  }

  readonly want = (): void => this.setState({ isWanted: true })

  /** Whether the caller has the login to run. */
  readonly take = (): boolean => {
    const { isWanted } = this.getState()
    if (isWanted) this.setState({ isWanted: false })
    return isWanted
  }

  /** Meanwhile no reply to an older request disturbs the login. */
  async during<T>(login: () => Promise<T>): Promise<T> {
    this.setState({ attempts: this.getState().attempts + 1 })
    try {
      return await login()
    } finally {
      this.setState({ attempts: this.getState().attempts - 1 })
    }
  }

  /** Until no login is wanted or under way any more. */
  settled(): Promise<void> {
    return new Promise(resolve => {
      const check = () => {
        if (this.getState().isWanted || this.isOpening) return
        stop()
        resolve()
      }
      // Whoever takes a wanted login begins it a moment later.
      const stop = this.listen(() => queueMicrotask(check))
      check()
    })
  }
}

export const SessionStore = new Store()

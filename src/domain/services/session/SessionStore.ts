import { BaseStore } from '@core/BaseStore'
import { restartReads } from '@core/freshReads'
import { AccountActions } from '@domain/user/AccountActions'
import { AccountStore } from '@domain/user/AccountStore'
import type { LoginRequests } from './loginRequests'

/*
 * The session of the current account at the services is in one of four states:
 *
 * | state    | what it means                                       | what leads to another state                                |
 * | -------- | --------------------------------------------------- | ---------------------------------------------------------- |
 * | none     | the services refuse what needs a session            | a login → held; the user closes its code dialog → declined |
 * | stored   | it is from an earlier start or another page         | the unlock dialog logs in → held; a refused request → none |
 * | held     | a login in this page has brought it (`isHeld`)      | a refused request → none; within 30 s of a renewal only if |
 * |          |                                                     | the login check also says that it has ended                |
 * | declined | none, and only the user starts a login              | the user sends a request → none, or logs in → held         |
 * |          | (`isDeclined`)                                      |                                                            |
 *
 * A log-out ends it, also by closing the code dialog without a wallet that has the account's keys. A login in another page replaces it.
 *
 * A refused request logs in at once if the keys are open, else after the unlock dialog (`renewSession`). If the services have said that
 * the session is over, to this or another open page, the keys are locked first. A read that asks for no login needs open keys
 * (`resumeSession`). If the account is open without its memo key, only an action of the user asks for that (`requestMemoKey`).
 */

/** A login that waits for a code. */
interface CodeQuestion {
  readonly requests: LoginRequests
  /** Takes the services' reply to a verified code, or nothing if the user has closed the dialog. */
  answer(discode?: string): void
}

interface State {
  /** The code dialog is open while there is a question. */
  readonly question: CodeQuestion | undefined
  /** Whether a request waits for a login, and there is no current account. */
  readonly isLoginWanted: boolean
}

/** The session at the services, and the code or login that it needs from the user. */
class Store extends BaseStore<State> {
  /** The account for which the user has closed the code dialog. */
  #declined: string | undefined
  /** Token of a login since the app started. With one from local storage, an unlock still logs in. */
  #token: string | undefined
  #onLogin: ((isLoggedIn: boolean) => void)[] = []

  constructor() {
    super({ question: undefined, isLoginWanted: false })
    AccountStore.onChanged(() => {
      // It was that of the previous account: the next one may have no session yet, which would look like an ended one.
      this.#token = undefined
    })
  }

  get isHeld(): boolean {
    return this.#token !== undefined && this.#token === AccountStore.getState().token
  }

  /** Whether another open page has learned that the session of this one has ended. */
  get isEndedElsewhere(): boolean {
    return this.#token !== undefined && AccountStore.getState().token === undefined
  }

  /** Whether the user has closed the code dialog. Only a request of the user opens it again. */
  get isDeclined(): boolean {
    return this.#declined !== undefined && this.#declined === AccountStore.getState().currentAccount
  }

  decline(account: string | undefined): void {
    this.#declined = account
  }

  /** Replaces the session. Without a token it ends. */
  readonly set = (token: string | undefined): void => {
    this.#token = token
    AccountActions.setToken(token)
    if (!token) return
    this.#declined = undefined
    // Reads that were refused without a login are sent again.
    void restartReads()
  }

  /** Opens the code dialog, until it is answered or the login has ended. */
  askCode(requests: LoginRequests, ended: AbortSignal): Promise<string | undefined> {
    return new Promise(resolve => {
      const answer = (discode?: string) => {
        if (this.getState().question === question) this.setState({ question: undefined })
        resolve(discode)
      }
      const question: CodeQuestion = { requests, answer }
      ended.addEventListener('abort', () => answer(), { once: true })
      this.setState({ question })
    })
  }

  /** Opens the login screen. Resolves to whether the user has logged in there. */
  askLogin(): Promise<boolean> {
    return new Promise(resolve => {
      this.#onLogin.push(resolve)
      this.setState({ isLoginWanted: true })
    })
  }

  readonly answerLogin = (isLoggedIn: boolean): void => {
    if (!this.getState().isLoginWanted) return
    this.setState({ isLoginWanted: false })
    for (const answer of this.#onLogin.splice(0)) answer(isLoggedIn)
  }
}

export const SessionStore = new Store()

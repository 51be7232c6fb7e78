import { dispatcher } from '@core/dispatcher'

export const AccountActions = {
  /** Sets the account that the screens and the services use. Another account ends the session of the previous one. */
  setCurrentAccount: dispatcher.action<string | undefined>(),
  /** After a login: sets the current account, as one that the user has logged in to. */
  linkAccount: dispatcher.action<string>(),
  /** Sets the account that the user has logged in to, after a change of its password. */
  setPasswordAccount: dispatcher.action<string | undefined>(),
  /** Makes a new account the current one if there is none. */
  addAccount: dispatcher.action<string>(),
  /** Replaces the names of the linked accounts. Call `rememberLinked` or `forgetLinked`, which also store the change. */
  setLinkedAccounts: dispatcher.action<ReadonlySet<string>>(),
  /** Sets the services' session of the current account. */
  setToken: dispatcher.action<string | undefined>(),
  /** Forgets the user and clears local storage. Call `loginOut`, which also forgets the keys. */
  forgetUser: dispatcher.action(),
}

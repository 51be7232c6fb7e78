import { altObj } from '@core/dispatcher'

export const AccountActions = {
  /** Sets the account that the screens and the services use. Another account ends the session of the previous one. */
  setCurrentAccount: altObj.action<string | undefined>(),
  /** After a login: makes the account the only linked one, and the current one. */
  linkAccount: altObj.action<string>(),
  /** Sets the account that the user has logged in to, after a change of its password. */
  setPasswordAccount: altObj.action<string | undefined>(),
  unlinkAccount: altObj.action<string>(),
  /** Links a new account, and makes it the current one if there is none. */
  addAccount: altObj.action<string>(),
  /** Replaces the linked accounts, after another wallet was opened or accounts of its keys were found. */
  setLinkedAccounts: altObj.action<ReadonlySet<string>>(),
  /** Sets the services' session of the current account. */
  setToken: altObj.action<string | undefined>(),
  /** Forgets the user and clears local storage. Call `loginOut`, which also forgets the keys. */
  forgetUser: altObj.action(),
}

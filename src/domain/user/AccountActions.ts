import { altObj } from '@core/dispatcher'

export const AccountActions = {
  /** The account that the screens and the services work for. Another account ends the session of the previous one. */
  setCurrentAccount: altObj.action<string | undefined>(),
  /** A login: the account is linked, alone, and becomes the current one. */
  linkAccount: altObj.action<string>(),
  unlinkAccount: altObj.action<string>(),
  /** An account was created. It is linked, and becomes the current one where there is none. */
  addAccount: altObj.action<string>(),
  /** Replaces the linked accounts: another wallet is open, or the chain has named accounts of its keys. */
  setLinkedAccounts: altObj.action<ReadonlySet<string>>(),
  /** The services' session of the current account. */
  setToken: altObj.action<string | undefined>(),
  /** Forgets the user and clears local storage. Call `loginOut`, which also forgets the keys. */
  forgetUser: altObj.action(),
}

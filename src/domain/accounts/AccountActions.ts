import { altObj } from '@core/dispatcher'

export const AccountActions = {
  /** Whom the screens and the services work for. Another account leaves the session of the previous one behind. */
  setCurrentAccount: altObj.action<string | undefined>(),
  /** The whole local half of a login: the account is linked, alone, and becomes the current one. */
  linkAccount: altObj.action<string>(),
  unlinkAccount: altObj.action<string>(),
  /** The services' session of the current account. */
  setToken: altObj.action<string | undefined>(),
}

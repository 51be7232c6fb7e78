import { unlockForServices } from '../session/unlockForServices'
import { asUser } from './asUser'
import type { ServiceCall } from './direct'
import { postSecurely } from './postSecurely'
import { throughLogin } from './throughLogin'

/** Calls for what moves money or proves who the user is. They need the account's memo key. */
export const SecurityFetchUtils: { readonly post: ServiceCall } = {
  post: throughLogin(asUser(postSecurely, unlockForServices)),
}

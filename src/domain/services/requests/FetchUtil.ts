import { asUser } from './asUser'
import { direct, type ServiceCall } from './direct'
import { throughLogin } from './throughLogin'

/** Calls that the user has started: reads, and writes that neither move money nor prove who the user is. */
export const FetchUtil: { readonly get: ServiceCall; readonly post: ServiceCall } = {
  get: throughLogin(asUser(direct.get)),
  post: throughLogin(asUser(direct.post)),
}

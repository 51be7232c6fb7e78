import { asUser } from './asUser'
import { direct, type ServiceCall } from './direct'

/** Calls for reads, and for writes that neither move money nor prove who the user is. */
export const FetchUtil: { readonly get: ServiceCall; readonly post: ServiceCall } = {
  get: asUser(direct.get),
  post: asUser(direct.post),
}

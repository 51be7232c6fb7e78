import { asUser } from './asUser'
import { direct, type ServiceCall } from './direct'

/** For reads, and for whatever moves no money and proves nothing. */
export const FetchUtil: { readonly get: ServiceCall; readonly post: ServiceCall } = {
  get: asUser(direct.get),
  post: asUser(direct.post),
}

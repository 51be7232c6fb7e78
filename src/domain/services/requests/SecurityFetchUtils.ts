import { requestUnlock } from '@domain/wallet/keys/unlock'
import { asUser } from './asUser'
import { direct, type ServiceCall } from './direct'

/** For what moves money or proves who the user is. It takes an open wallet. */
export const SecurityFetchUtils: { readonly post: ServiceCall } = {
  post: asUser(direct.postSecurely, requestUnlock),
}

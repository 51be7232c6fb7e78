import type { ChainAccount } from '@chainlib/chain/objects'
import { AccountStore } from '@domain/user/AccountStore'
import type { FindKey } from '@domain/wallet/keys/keyring'
import { type DirectCall, requestsOf } from '../requests/direct'
import { exchangeSecurely } from '../requests/postSecurely'
import { secureRequest } from '../requests/secureRequest'

/** The calls of a login. They use its account and keys, which are not in use yet. */
export interface LoginRequests {
  readonly account: ChainAccount
  readonly get: DirectCall
  readonly post: DirectCall
  readonly postSecurely: DirectCall
}

export function loginRequests(account: ChainAccount, find: FindKey): LoginRequests {
  const sender = () => {
    const { currentAccount, token } = AccountStore.getState()
    return { account: account.name, token: currentAccount === account.name ? token : undefined }
  }
  return {
    account,
    ...requestsOf(sender),
    postSecurely: (endpoint, params = {}, timeoutMs) =>
      exchangeSecurely(
        endpoint,
        async () => secureRequest(endpoint.path, params, account, sender().token, find),
        timeoutMs,
      ),
  }
}

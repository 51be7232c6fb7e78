import type { Chain } from '../chain/Chain.ts'
import { Fields } from '../Fields.ts'
import { languageOf } from '../language.ts'
import type { Reply, ServicePeer, ServiceRequest } from '../peers.ts'
import { registerAccount } from '../registerAccount.ts'
import { errorText } from '../UserError.ts'

/** Registers new chain accounts for free. */
export class Faucet implements ServicePeer {
  readonly #chain: Chain

  constructor({ chain }: { readonly chain: Chain }) {
    this.#chain = chain
  }

  answer(request: ServiceRequest): Reply | undefined {
    const { method, path, body } = request
    if (`${method} ${path}` !== 'POST /api/v1/accounts') return undefined
    try {
      const wanted = Fields.fromJson(body).record('account')
      const account = {
        name: wanted.text('name'),
        owner_key: wanted.text('owner_key'),
        active_key: wanted.text('active_key'),
        memo_key: wanted.text('memo_key'),
        referrer: wanted.has('referrer') ? wanted.text('referrer') : undefined,
      }
      registerAccount(this.#chain, account)
      return { status: 201, body: { account } }
    } catch (error) {
      return { status: 422, body: { error: { base: [errorText(error, languageOf(request))] } } }
    }
  }

  /** The refusal for a phone that has reached its limit. */
  refuse(text: string): Reply {
    return { status: 429, body: { error: { remote_ip: [text], base: ['The account was not created.'] } } }
  }
}

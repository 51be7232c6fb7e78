/*
 * Plays the app of one user against a test world. `send` fills in what a browser would send and
 * unpacks the reply. `Phone` adds the account's headers, its token and sealed envelopes. A test
 * usually calls `logIn` first, which stores the token that later requests carry, and can pay the
 * services on the chain and read the balance there.
 */
import { balanceOf } from '../chain/balances.ts'
import { inWholeUnits } from '../chain/lookups.ts'
import { accounts, serviceAccount, type Units } from '../chain/seed.ts'
import { seedAccount, seedAsset } from '../chain/seedAmounts.ts'
import { keyOfSeed } from '../chain/signatures.ts'
import { pay } from '../desk/pay.ts'
import type { ServiceRequest } from '../peers.ts'
import type { World } from '../world.ts'
import { openEnvelope, sealEnvelope } from './envelope.ts'

/** Sends a request as a browser does. */
export function send(world: World, request: Partial<ServiceRequest> & { readonly path: string }): Reply {
  // Merged apart from the rest, so that a request with headers of its own keeps the default
  // language.
  const headers = { 'accept-language': 'en', ...request.headers }
  const body: unknown = world.services.answer({ method: 'GET', query: {}, body: '', ...request, headers })?.body
  // An answer that lacks `code` or `data` is an error here, so endpoints that send bare data
  // cannot be tested with this function.
  if (typeof body !== 'object' || body === null || !('code' in body) || !('data' in body)) throw new Error('no reply')
  return { code: body.code, data: body.data, msg: 'msg' in body ? body.msg : undefined }
}
export interface Reply {
  readonly code: unknown
  readonly data: unknown
  readonly msg: unknown
}

/**
 * Shared by all phones, so no two sealed texts have the same nonce.
 */
let nonces = 0

/** The app of one user, for tests of the services. */
export class Phone {
  readonly name: string
  readonly key: string
  /**
   * The text "null" stands in headers and queries until the login. Bodies carry a real null
   * instead.
   */
  token = 'null'
  readonly #world: World

  /** `name`: an account of the seed that has one password. */
  constructor(world: World, name: string) {
    this.#world = world
    this.name = name
    // The key comes from the name, the word "active" and the password, joined without a separator.
    this.key = keyOfSeed(`${name}active${accounts.find(account => account.name === name)?.passwords}`)
  }

  get headers() {
    return { btsaccount: this.name, token: this.token }
  }

  /**
   * `changes` come last and replace whole parts: a `query` given there drops the language and the
   * token.
   */
  get(path: string, query: Readonly<Record<string, string>> = {}, changes: Partial<ServiceRequest> = {}) {
    return send(this.#world, {
      path,
      headers: this.headers,
      query: { ...query, lang: 'zh_CN', token: this.token },
      ...changes,
    })
  }

  post(path: string, fields: object) {
    const token = this.token === 'null' ? null : this.token
    return send(this.#world, {
      method: 'POST',
      path,
      headers: this.headers,
      body: JSON.stringify({ ...fields, lang: 'en_US', token }),
    })
  }

  /** The services' encryption serves here too: a shared secret is the same for both sides. */
  seal(text: string) {
    const nonce = String(++nonces)
    return { nonce, cipher: sealEnvelope(text, this.key, nonce) }
  }

  envelope(fields: object) {
    const { nonce, cipher } = this.seal(JSON.stringify(fields))
    const token = this.token === 'null' ? null : this.token
    return {
      h: { c: 'p', v: '1.0.0', a: this.name, t: this.#world.clock.now(), s: token },
      b: cipher,
      f: { pk: this.key, nonce },
    }
  }

  /**
   * `change` alters the envelope after sealing, so a test can send one with a wrong field.
   */
  secure(path: string, fields: object, change = (envelope: ReturnType<Phone['envelope']>): object => envelope) {
    return send(this.#world, {
      method: 'POST',
      path,
      headers: this.headers,
      body: JSON.stringify(change(this.envelope(fields))),
    })
  }

  /**
   * The sealed text is the account's name. `fields` can replace any part of the login, even the
   * cipher.
   */
  logIn(fields: object = {}) {
    const { nonce, cipher } = this.seal(this.name)
    const login = { data: cipher, nonce, pubKey: this.key, device: 1, deviceOs: '01', ...fields }
    const { code, data, msg } = this.post('/api/btsaccount/login', login)
    // A login without a sealed token in its reply leaves the old token in place.
    if (typeof data === 'object' && data !== null && 'data' in data && 'nonce' in data)
      this.token = openEnvelope(String(data.data), this.key, String(data.nonce))
    return { code, msg }
  }

  /** Pays the services on the chain. */
  pay(amount: Units, memo: string): void {
    // Makes a block at once, so the test need not do so after paying.
    pay(this.#world.chain, { from: this.name, to: serviceAccount, amount, memo })
    this.#world.chain.makeBlock()
  }

  /** What the account holds on the chain, in whole units. */
  holds(symbol: string): number {
    const { objects } = this.#world.chain
    // An account that has no balance entry for the asset holds 0.
    const balance = balanceOf(objects, seedAccount(this.name), seedAsset(symbol).id)
    return balance
      ? inWholeUnits(objects, { amount: balance.balance, asset_id: balance.asset_type }).whole.toNumber()
      : 0
  }
}

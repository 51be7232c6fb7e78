import { accountBy } from '../chain/lookups.ts'
import { Fields } from '../Fields.ts'
import type { ServiceRequest } from '../peers.ts'
import type { Call, Endpoint, Office } from './endpoint.ts'
import { openEnvelope } from './envelope.ts'
import { Refusal } from './Refusal.ts'

const languages = ['zh_CN', 'en_US', 'zh_TW', 'zh_JP', 'ko_KR', 'zh_ID', 'vi_VN']
const tolerance = 10 * 60_000

const readers: Readonly<Record<Endpoint['form'], (request: ServiceRequest, office: Office) => Call>> = {
  bare: request => ({ request, account: '', token: undefined, fields: fieldsOf(request) }),

  plain(request) {
    const fields = fieldsOf(request)
    const { account = '', token } = named(request)
    if (!languages.includes(fields.text('lang'))) throw new Refusal(`lang is none of ${languages.join(', ')}`)
    // Without a token, a query has the text "null" and a JSON body null.
    const sent = request.method === 'GET' && fields.text('token') === 'null' ? undefined : fields.value('token')
    if (sent !== token) throw new Refusal('header and request carry different tokens')
    if (fields.has('btsAccount') && fields.value('btsAccount') !== account)
      throw new Refusal('header and request name different accounts')
    return { request, account, token, fields }
  },

  secure(request, { chain, clock, sessions }) {
    const envelope = Fields.fromJson(request.body)
    const [head, sender] = [envelope.record('h'), envelope.record('f')]
    if (head.text('c') !== 'p' || head.text('v') !== '1.0.0') throw new Refusal('an envelope of another kind')
    const account = head.text('a')
    const token = head.has('s') ? head.text('s') : undefined
    const inHeaders = named(request)
    if (inHeaders.account !== account || inHeaders.token !== token)
      throw new Refusal('header and envelope differ in account or token')
    if (Math.abs(head.number('t') - clock.now()) > tolerance) throw new Refusal('the envelope is from another time')
    const [key, nonce] = [sender.text('pk'), sender.text('nonce')]
    if (accountBy(chain.objects, account)?.options.memo_key !== key)
      throw new Refusal(`the key is not the memo key of ${account}`)
    if (!sessions.takeNonce(key, nonce)) throw new Refusal('the nonce has been used before')
    return { request, account, token, fields: Fields.fromJson(openEnvelope(envelope.text('b'), key, nonce)) }
  },
}

/** Reads a request. Throws if its form is wrong or a session is missing. */
export function verify(request: ServiceRequest, endpoint: Endpoint, office: Office): Call {
  const call = readers[endpoint.form](request, office)
  if (endpoint.isOpen?.(call, office)) return call
  if (call.token === undefined) throw new Refusal('Please log in.', '6')
  const owner = office.sessions.ownerOf(call.token)
  if (owner === undefined) throw new Refusal('The session has ended.', '7')
  if (owner !== call.account) throw new Refusal('the token belongs to another account')
  return call
}

function named({ headers }: ServiceRequest) {
  const orNone = (value: string | undefined) => (value === 'null' ? undefined : value)
  return { account: orNone(headers['btsaccount']), token: orNone(headers['token']) }
}

export function isForm({ headers }: ServiceRequest): boolean {
  return headers['content-type']?.startsWith('application/x-www-form-urlencoded') === true
}

function fieldsOf(request: ServiceRequest): Fields {
  if (request.method === 'GET') return new Fields(request.query)
  if (request.form) return new Fields(Object.fromEntries(request.form))
  if (isForm(request)) return new Fields(Object.fromEntries(new URLSearchParams(request.body)))
  return Fields.fromJson(request.body)
}

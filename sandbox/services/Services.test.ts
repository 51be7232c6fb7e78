import { beforeEach, expect, test } from 'vitest'
import { accountBy } from '../chain/lookups.ts'
import { keyOfSeed } from '../chain/signatures.ts'
import type { UploadedFile } from '../peers.ts'
import { World } from '../world.ts'
import { sealEnvelope } from './envelope.ts'
import { Phone, type Reply, send } from './testPhone.ts'

let world: World
beforeEach(() => {
  world = new World('services')
  return () => world.end()
})

const harbor = () => new Phone(world, 'harbor-7')
const marble = () => new Phone(world, 'marble-21')
const contacts = '/api/btsaccount/getbtsAccount'

test('a login with the memo key opens a session and ends the previous one', () => {
  const [phone, other] = [harbor(), harbor()]
  expect(phone.get(contacts, { btsAccount: 'harbor-7' })).toMatchObject({ code: '6' })
  expect(phone.secure('/api/btsaccount/loginCheck', { btsAccount: 'harbor-7' })).toMatchObject({
    code: '1',
    data: true,
  })
  expect(phone.logIn()).toMatchObject({ code: '1' })
  expect(phone.get(contacts, { btsAccount: 'harbor-7' })).toMatchObject({
    code: '1',
    data: { btsAccount: 'harbor-7', userMobile: '+8613800427741', realNameFlag: 3 },
  })
  other.logIn()
  expect(phone.get(contacts, { btsAccount: 'harbor-7' })).toMatchObject({ code: '7' })
})

test('a login takes a code if the account wants it, but not with a valid token', () => {
  const phone = marble()
  expect(phone.get(contacts, { btsAccount: 'marble-21' })).toMatchObject({ code: '6' })
  expect(phone.logIn()).toMatchObject({ code: '0', msg: 'Enter a verification code first.' })
  expect(phone.secure('/api/btsaccount/loginCheck', {})).toMatchObject({ code: '1', data: false })

  expect(phone.get(contacts, { btsAccount: 'marble-21' })).toMatchObject({ code: '1' })
  const receiver = 'marble@quarry.example'
  const asked = { receiver, scene: '17' }
  expect(phone.secure('/api/getAccountValidateCode', { ...asked, receiver: 'x@y.example' })).toMatchObject({
    code: '0',
  })
  expect(phone.secure('/api/getAccountValidateCode', { receiver, scene: '03' })).toMatchObject({ code: '6' })
  phone.secure('/api/getAccountValidateCode', asked)
  const [first] = world.services.office.codes.inbox
  phone.secure('/api/getAccountValidateCode', asked)
  const [, second] = world.services.office.codes.inbox
  const verify = (validCode: unknown) =>
    phone.secure('/api/verifyInfo', { receiverType: 'email', scene: '17', validCode })
  expect(verify(first?.code)).toMatchObject({ code: '0', msg: 'The code is wrong.' })
  const { data: discode } = verify(second?.code)
  expect(phone.logIn({ discode })).toMatchObject({ code: '1' })

  expect(phone.secure('/api/btsaccount/loginCheck', {})).toMatchObject({ data: true })
  world.services.office.sessions.end('marble-21')
  expect(phone.secure('/api/btsaccount/loginCheck', {})).toMatchObject({ code: '7' })
  phone.token = 'null'
  expect(phone.secure('/api/btsaccount/loginCheck', {})).toMatchObject({ data: false })
  expect(phone.logIn({ discode })).toMatchObject({ code: '0' })
})

test('a code is valid for its scene, once and for five minutes', () => {
  const phone = harbor()
  phone.logIn()
  const receiver = '+8613800427741'
  const check = (scene: string, code: string | undefined) =>
    phone.get('/api/isValidCode', { receiver, scene, validCode: code ?? '' }).code
  const ask = () => {
    expect(phone.get('/api/getValidCode', { receiver, scence: '02' })).toMatchObject({ code: '1' })
    return world.services.office.codes.inbox.at(-1)?.code
  }
  const code = ask()
  expect([check('05', code), check('02', '1'), check('02', code), check('02', code)]).toEqual(['0', '0', '1', '0'])
  const late = ask()
  world.clock.advance(301_000)
  expect(check('02', late)).toBe('0')

  expect(phone.get('/api/getValidCode', { receiver: '+4915100000000', scence: '06' })).toMatchObject({ code: '0' })
  expect(phone.get('/api/getValidCode', { receiver: '+4915100000000' })).toMatchObject({ code: '1' })
})

test('stores photos under an address that only the sender knows', () => {
  const path = '/file/uploadImage'
  const address = `http://localhost/gateway${path}`
  const send = (parts: readonly (readonly [string, string | UploadedFile])[], to = path) => {
    const request = { method: 'POST', path: to, query: {}, headers: { host: 'localhost' }, body: '' }
    return world.services.answer({ ...request, form: new Map(parts) })?.body
  }
  const picture = (start: string) => ({ name: '.jpeg', type: 'image/jpeg', bytes: Buffer.from(`${start}00`, 'hex') })
  const [preset, jpeg] = [
    ['upload_preset', address],
    ['file', picture('ffd8ff')],
  ] as const

  expect(send([preset, jpeg])).toMatchObject({ code: '1', data: expect.stringMatching(/gateway\/file\/[\da-f-]{36}$/) })
  for (const parts of [[jpeg, preset], [preset], [preset, ['file', picture('89504e')] as const]])
    expect(send(parts)).toMatchObject({ code: '0', data: '' })
  expect(send([['upload_preset', 'http://elsewhere/file/uploadImage'], jpeg])).toMatchObject({ code: '0', data: '' })
})

test('a code returns the memo for a withdrawal to a new address', () => {
  const phone = harbor()
  phone.logIn()
  phone.get('/api/getValidCode', { receiver: '+8613800427741', scence: '03' })
  const validCode = world.services.office.codes.inbox.at(-1)?.code
  const proof = { memo: 'BTC|1abc', receiverType: 'mobile', scene: '03', validCode }
  expect(phone.secure('/api/verifyInfo', proof)).toMatchObject({ code: '1', data: '03|BTC|1abc' })
  expect(world.services.office.withdrawalMemos).toEqual([{ account: 'harbor-7', memo: '03|BTC|1abc' }])
})

type Envelope = ReturnType<Phone['envelope']>

test.each<[fault: string, change: (envelope: Envelope) => object]>([
  ['another kind', ({ h, ...rest }) => ({ ...rest, h: { ...h, v: '1.0.1' } })],
  ['another time', ({ h, ...rest }) => ({ ...rest, h: { ...h, t: h.t - 601_000 } })],
  ['differ in account or token', ({ h, ...rest }) => ({ ...rest, h: { ...h, s: 'old' } })],
  ['differ in account or token', ({ h, ...rest }) => ({ ...rest, h: { ...h, a: 'marble-21' } })],
  ['not the memo key', ({ f, ...rest }) => ({ ...rest, f: { ...f, pk: marble().key } })],
  ['nonce has been used', ({ f, ...rest }) => ({ ...rest, f: { ...f, nonce: 'used' } })],
  ['the sealed text', ({ f, ...rest }) => ({ ...rest, f: { ...f, nonce: 'other' } })],
  ['f must be a record', ({ h, b }) => ({ h, b })],
])('refuses an envelope: %s', (fault, change) => {
  const phone = harbor()
  phone.secure('/api/btsaccount/loginCheck', {}, ({ f, ...rest }) => ({ ...rest, f: { ...f, nonce: 'used' } }))
  expect(phone.secure('/api/btsaccount/loginCheck', {}, change)).toMatchObject({
    code: '0',
    data: null,
    msg: expect.stringContaining(fault),
  })
})

test.each<[fault: string, query: object, headers: object]>([
  ['different tokens', { token: 'null' }, {}],
  ['lang is none of', { lang: 'fr' }, {}],
  ['different accounts', { btsAccount: 'marble-21' }, {}],
  ['belongs to another account', { btsAccount: 'marble-21' }, { btsaccount: 'marble-21' }],
])('refuses a plain request: %s', (fault, query, headers) => {
  const phone = harbor()
  phone.logIn()
  const good = { btsAccount: 'harbor-7', lang: 'zh_CN', token: phone.token }
  const request = { path: contacts, query: { ...good, ...query }, headers: { ...phone.headers, ...headers } }
  expect(send(world, request)).toMatchObject({ code: '0', msg: expect.stringContaining(fault) })
})

test.each<[fault: string, fields: object]>([
  ['device must be 1', { device: 2 }],
  ['deviceOs', { deviceOs: 'ios' }],
  ['not the memo key', { pubKey: keyOfSeed('another') }],
  ['the sealed text', { nonce: '1' }],
])('refuses a login: %s', (fault, fields) => {
  const name = harbor().seal('harbor-7')
  const change = 'pubKey' in fields ? { data: sealEnvelope('harbor-7', keyOfSeed('another'), name.nonce) } : {}
  const login = { data: name.cipher, nonce: name.nonce, ...change, ...fields }
  expect(harbor().logIn(login)).toMatchObject({ code: '0', msg: expect.stringContaining(fault) })
})

test('a login by form takes no device and no headers', () => {
  const phone = harbor()
  const { nonce, cipher } = phone.seal('harbor-7')
  const reply = send(world, {
    method: 'POST',
    path: '/api/btsaccount/login',
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    body: `data=${cipher}&nonce=${nonce}&pubKey=${phone.key}&lang=zh_CN&token=null`,
  })
  expect(reply).toMatchObject({ code: '1', data: { data: expect.stringMatching(/^[0-9a-f]+$/) } })
})

test('registration takes the digits of the picture, and adds to the team of the inviter', () => {
  const picture = harbor().get('/api/graph/base64/validCode', { type: '1' })
  expect(String(picture.data)).toMatch(/^iVBORw0KGgo/)
  const inviter = harbor()
  inviter.logIn()
  const team = () => inviter.get('/api/btsaccount/team', { btsAccount: 'harbor-7' }).data
  const { data: shareCode } = inviter.get('/api/btsaccount/shareCode', { btsAccount: 'harbor-7' })
  expect(team()).toEqual({ teamNum: 2 })
  const register = (name: string, validCode: string | undefined, changes: object = {}) => {
    const [owner_key, active_key] = [keyOfSeed(`${name}owner`), keyOfSeed(`${name}active`)]
    const accountDto = { name, owner_key, active_key, memo_key: active_key, refcode: null, referrer: null, ...changes }
    const body = { accountDto, btsAccount: name, shareCode, validCode, regType: 'webapp' }
    return send(world, { method: 'POST', path: '/api/btsaccount/create-acount', body: JSON.stringify(body) })
  }
  const digits = () => {
    harbor().get('/api/graph/base64/validCode')
    return world.services.office.pictures.newest
  }
  const refusals: [string, Reply][] = [
    ['digits of the picture', register('cedar-8', '0')],
    ['is taken', register('harbor-7', digits())],
    ['not an account name', register('Cedar-8', digits())],
    ['names with a digit', register('cedar', digits())],
    ['owner', register('cedar-8', digits(), { owner_key: 'BTS123' })],
  ]
  for (const [fault, reply] of refusals)
    expect(reply).toMatchObject({ code: '0', data: expect.stringContaining(fault) })
  expect(register('cedar-8', digits())).toMatchObject({ code: '1', data: 'cedar-8 is registered.' })
  expect(accountBy(world.chain.objects, 'cedar-8')).toMatchObject({ registrar: '1.2.1066071' })
  expect(team()).toEqual({ teamNum: 3 })
})

test('the market list is empty if it has not changed since the last request', () => {
  const ask = (lastUpdateTime: string) => send(world, { path: '/api/market/exchange', query: { lastUpdateTime } }).data
  const list = { market: { ETH: [{ leftCoin: 'ZORB.ETC', rightCoin: 'ZORB.ETH' }, { leftCoin: 'ZORB.ZTK' }] } }
  expect(ask('')).toMatchObject(list)
  expect(ask('20181220151037')).toMatchObject(list)
  expect(ask('20190304083000')).toEqual({ market: {}, lastUpdateTime: '20190304083000' })
})

test('an order is allowed in a market of two assets', () => {
  const phone = harbor()
  phone.logIn()
  const isAllowed = (market: string) => phone.get('/api/marketorderlimit/isCreateOrder', { market })
  expect(isAllowed('ZORB.BTC/ZORB.USDT')).toMatchObject({ code: '1', data: true })
  for (const market of ['BTC/USDT', 'BTS/BTS', 'BTS', '']) expect(isAllowed(market)).toMatchObject({ code: '0' })
})

test('the trade pairs take a fixed text as token', () => {
  const ask = (token: string) => send(world, { path: '/api/wallet/asset', query: { btsAccount: 'harbor-7', token } })
  expect(ask('session')).toMatchObject({ code: '0' })
  expect(ask('token').data).toContainEqual(
    expect.objectContaining({ coinType: 'zorb.btc', gatewayAccount: 'zorb-main' }),
  )
})

test.each([
  ['en-GB,en;q=0.9', 'en'],
  ['fr, ko;q=0.4, ja;q=0.8', 'jp'],
  ['zh-CN', 'zh'],
  ['zh-TW,zh;q=0.9', 'hant'],
  ['zh-Hant-HK', 'hant'],
  ['vi;q=0, id', 'id'],
  ['fr-FR', 'en'],
  ['', 'en'],
])('for a phone that prefers "%s" the language is %s', (preferences, language) => {
  const headers = { 'accept-language': preferences }
  expect(send(world, { path: '/api/language/default', headers })).toMatchObject({ code: '1', data: language })
})

test('each kind of phone has its own latest version', () => {
  for (const [deviceOS, shop] of Object.entries({ '01': 'ios', '02': 'android' }))
    expect(send(world, { path: '/api/appVersion/currentVersion', query: { deviceOS } })).toMatchObject({
      code: '1',
      data: { version: '1.1.5', updateFlag: '02', downloadUrl: expect.stringContaining(shop) },
    })
  expect(send(world, { path: '/api/appVersion/currentVersion' })).toMatchObject({ code: '0', data: null })
})

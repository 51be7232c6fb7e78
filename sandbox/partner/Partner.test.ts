import { beforeEach, expect, test } from 'vitest'
import type { Units } from '../chain/seed.ts'
import { addressOf } from '../desk/addresses.ts'
import { pay } from '../desk/pay.ts'
import { Fields } from '../Fields.ts'
import type { ServiceRequest } from '../peers.ts'
import { World } from '../world.ts'
import { partnerControls } from './controls.ts'

const header = {
  appVersion: '2.0',
  apiVersion: '1',
  os: 'android',
  language: 'zh',
  timestamp: 1_551_686_400_000,
  device: 'test',
  token: '',
  brand: 'xiaomi:4',
  btcAddress: '',
  btsAccount: '',
}
const versions = { marketDataVersion: 1, btsAssetVersion: 1, appPlusVersion: 1 }

let world: World
beforeEach(() => {
  world = new World('partner')
  world.chain.holdBlocks(true)
  return () => world.end()
})

function send(request: Partial<ServiceRequest> & { readonly path: string }): unknown {
  return world.partner.answer({ method: 'GET', query: {}, headers: {}, body: '', ...request })?.body
}

const configure = (path: string, request: object) =>
  send({ method: 'POST', path: `/v2${path}`, body: JSON.stringify(request) })

test('returns its lists with their versions', () => {
  partnerControls(world.partner).setVersions({ btsAssetVersion: 9 })
  expect(configure('/config/init', { header, body: versions })).toMatchObject({
    code: '1',
    data: { config: { marketDataVersion: 3, btsAssetVersion: 9 }, assets: [{ assetName: 'ZORB.BTC' }, {}, {}, {}] },
  })
  expect(configure('/article/banner', { header, body: {} })).toMatchObject({
    code: '1',
    data: [{ indexImg: expect.stringMatching(/^data:image/) }, {}, {}],
  })
})

test.each([
  [{ header: { ...header, token: 'session' }, body: versions }, 'header.token'],
  [{ header: { ...header, timestamp: 1_551_686_400_789 }, body: versions }, 'whole seconds'],
  [{ header, body: { marketDataVersion: 1 } }, 'btsAssetVersion is missing'],
  [{ header }, 'body must be a record'],
])('refuses %o: %s', (request, reason) => {
  expect(configure('/config/init', request)).toMatchObject({ code: '0', msg: expect.stringContaining(reason) })
})

test('credits deposits as KVQ at the rate of their coin, with an address for each coin and account', () => {
  const addressFor = (account: string, coin: string) => {
    const reply = send({ method: 'POST', path: `/api/exchange/getAddress/${account}/${coin}/KVQ` })
    return Fields.fromJson(JSON.stringify(reply)).record('data').text('inputAddress')
  }
  const address = addressFor('marble-21', 'USDT')
  const others = [addressFor('marble-21', 'QC'), addressFor('harbor-7', 'USDT')]
  expect(new Set([address, ...others]).size).toBe(3)
  expect(addressFor('marble-21', 'USDT')).toBe(address)

  partnerControls(world.partner).payIn({ address, amount: 10.5 })
  world.chain.makeBlock()
  expect([...world.chain.objects.all('2.5')]).toContainEqual(
    expect.objectContaining({ owner: '1.2.1124512', asset_type: '1.3.4390', balance: 724_500 }),
  )
  expect(send({ path: '/api/v0/ol/support/latelyRecharge', query: { account: 'marble-21' } })).toMatchObject([
    { amount: '10.5' },
  ])
  expect(send({ path: '/api/exchange/latelyRecharge', query: { accountName: 'marble-21' } })).toMatchObject({
    data: { list: [{ amount: '72.45' }] },
  })
})

const address = addressOf('USDT', 'a friend')

test('KVQ is paid out in the coin of its intermediate account, less the fee', () => {
  expect(send({ path: '/api/exchange/rate/KVQ/USDT' })).toMatchObject({
    data: { coinType: 'USDT', intermediateAccount: 'kvq-bridge-usdt' },
  })
  expect(send({ path: '/api/exchange/USDT/address-validator', query: { address } })).toEqual({
    data: { isValid: true },
  })
  pay(world.chain, { from: 'harbor-7', to: 'kvq-bridge-usdt', amount: [69, 'KVQ'], memo: `USDT:${address}` })
  world.chain.makeBlock()
  expect(world.desk.payouts).toMatchObject([
    { account: 'harbor-7', coin: 'USDT', address, amount: '69', received: '9' },
  ])
  expect(send({ path: '/api/exchange/latelyWithdraw', query: { accountName: 'harbor-7' } })).toMatchObject({
    data: { list: [{ amount: '69' }] },
  })
})

test.each<[reason: string, to: string, amount: Units, memo: string]>([
  ['pays out QC, but the memo names USDT', 'kvq-bridge-qc', [69, 'KVQ'], `USDT:${address}`],
  ['no address for QC', 'kvq-bridge-qc', [69, 'KVQ'], `QC:${address}`],
  ['takes KVQ, not ZORB.USDT', 'kvq-bridge-usdt', [69, 'ZORB.USDT'], `USDT:${address}`],
  ['less than the minimum of 5 USDT', 'kvq-bridge-usdt', [34, 'KVQ'], `USDT:${address}`],
])('does not pay out: %s', (reason, to, amount, memo) => {
  pay(world.chain, { from: 'harbor-7', to, amount, memo })
  world.chain.makeBlock()
  expect(world.desk.unassigned).toMatchObject([{ payee: to, reason: expect.stringContaining(reason) }])
  expect(world.desk.payouts).toEqual([])
})

test.each([{ headers: { token: 'session' } }, { query: { token: 'session' } }, { body: '{}' }])(
  'refuses an exchange call with %o',
  extra => {
    expect(send({ path: '/api/exchange/list', ...extra })).toMatchObject({ code: '0' })
  },
)

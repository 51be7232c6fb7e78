import { beforeEach, expect, test } from 'vitest'
import { addressOf } from '../../desk/addresses.ts'
import { pay } from '../../desk/pay.ts'
import { World } from '../../world.ts'
import { serviceControls } from '../controls.ts'
import { Phone } from '../testPhone.ts'
import { tradePairs } from './tradePairs.ts'

let world: World
let phone: Phone
beforeEach(() => {
  world = new World('gateway')
  world.chain.holdBlocks(true)
  phone = new Phone(world, 'harbor-7')
  phone.logIn()
  return () => world.end()
})

const get = (path: string, query: object = {}, user = phone) =>
  user.get(`/api/wallet/${path}`, { btsAccount: user.name, ...query })

test('a withdrawal takes a code for a new address only', () => {
  const outAddress = addressOf('BTC', 'a friend')
  const withdraw = (memo: string) => {
    pay(world.chain, { from: 'harbor-7', to: 'zorb-main', amount: [0.01, 'ZORB.BTC'], memo })
    world.chain.makeBlock()
  }
  expect(get('valAddressUse', { outAddress })).toMatchObject({ code: '1', data: false })
  phone.get('/api/getValidCode', { receiver: '+8613800427741', scence: '03' })
  const validCode = world.services.office.codes.inbox.at(-1)?.code
  const proof = { memo: `BTC|${outAddress}`, receiverType: 'mobile', scene: '03', validCode }
  withdraw(String(phone.secure('/api/verifyInfo', proof).data))
  expect(get('valAddressUse', { outAddress })).toMatchObject({ code: '1', data: true })
  withdraw(`BTC|${outAddress}`)
  const payout = { account: 'harbor-7', coin: 'BTC', address: outAddress, amount: '0.01' }
  expect(world.desk.payouts).toMatchObject([payout, payout])
  expect(get('latelyWithdraw').data).toMatchObject([{ amount: '0.01', coinType: 'BTC', status: 'Completed' }, {}])
})

test('deposits are credited to the account that the address was given to', () => {
  const marble = new Phone(world, 'marble-21')
  serviceControls(world.services).wantCode({ account: 'marble-21', wanted: false })
  marble.logIn()
  const addressFor = (tradePairId: string, user = phone) =>
    String(get('getRechargeAddress', { tradePairId }, user).data)
  const address = addressFor('7')
  expect(addressFor('7')).toBe(address)
  expect(new Set([address, addressFor('13'), addressFor('14'), addressFor('7', marble)]).size).toBe(4)

  const { payIn } = serviceControls(world.services)
  const balance = () =>
    [...world.chain.objects.all('2.5')].find(
      ({ owner, asset_type }) => owner === '1.2.1124470' && asset_type === '1.3.4344',
    )?.balance
  expect(() => payIn({ address, amount: 9.9 })).toThrow('minimum of 10 USDT')
  payIn({ address, amount: 10.5 })
  payIn({ address, amount: 20 })
  world.chain.makeBlock()
  expect(balance()).toBe(String(12_480_352_100 + 30_500_000))
  expect(get('latelyRecharge').data).toMatchObject([{ amount: '20', coinType: 'USDT' }, { amount: '10.5' }])
  expect(get('latelyRecharge', {}, marble).data).toEqual([])
})

test('the gateway can pay out each coin that it takes', () => {
  const taken = tradePairs.filter(({ openRecharge, coinType }) => openRecharge && coinType !== 'bts')
  for (const { tradePairId, rechargeMinAmount: amount } of taken) {
    const { data } = get('getRechargeAddress', { tradePairId: String(tradePairId) })
    serviceControls(world.services).payIn({ address: String(data), amount })
  }
  expect(get('latelyRecharge').data).toHaveLength(taken.length)
})

test('an address is valid for its own coin', () => {
  const isValid = (tradePairId: string, address: string) => get('address/validator', { tradePairId, address }).data
  const btc = addressOf('BTC', 'a friend')
  expect([isValid('13', btc), isValid('7', btc), isValid('13', ''), isValid('13', ` ${btc}`)]).toEqual([
    true,
    false,
    false,
    false,
  ])
})

test.each<[path: string, query: object]>([
  ['getRechargeAddress', { tradePairId: '99' }],
  ['getRechargeAddress', { tradePairId: '17' }],
  ['getRechargeAddress', { tradePairId: '7', btsAccount: 'marble-21' }],
  ['address/validator', { tradePairId: '99', address: 'x' }],
])('refuses %s with %o', (path, query) => {
  expect(get(path, query)).toMatchObject({ code: '0', data: null })
})

test('an account may withdraw assets of the chain', () => {
  const isAllowed = (symbol: string, transType = '01') =>
    phone.get('/api/accountlimit/isWithdraw', { btsAccount: 'harbor-7', symbol, transType })
  expect(isAllowed('ZORB.BTC')).toMatchObject({ code: '1', data: true })
  for (const reply of [isAllowed('BTC'), isAllowed('ZORB.BTC', '02')]) expect(reply).toMatchObject({ code: '0' })
})

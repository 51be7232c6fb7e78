import { beforeEach, expect, test } from 'vitest'
import { runControl } from '../../controls.ts'
import { World } from '../../world.ts'
import { Phone } from '../testPhone.ts'

let world: World
let harbor: Phone
beforeEach(() => {
  world = new World('game wallet')
  harbor = new Phone(world, 'harbor-7')
  harbor.logIn()
  return () => world.end()
})

const read = (path: string, query = {}) => harbor.get(`/api/rmc/${path}`, query).data
const write = (path: string, fields: object) => harbor.secure(`/api/rmc/${path}`, { ...fields, token: 'token' })

test('money moves between chain and wallet only in the directions that are open', () => {
  const allow = (status: string) => runControl(world, 'services.setTransferStatus', { status })
  harbor.pay([10, 'ZORB.RMC'], '14')
  expect(read('balance')).toEqual({ assetSymbol: 'ZORB.RMC', balance: 1_870.5, transferStatus: '01' })
  allow('02')
  harbor.pay([10, 'ZORB.RMC'], '14')
  expect(world.desk.unassigned).toHaveLength(1)
  expect(write('fetch', { amount: '70.5' })).toMatchObject({ code: '1' })
  world.chain.makeBlock()
  expect(harbor.holds('ZORB.RMC')).toBe(136)
  allow('03')
  harbor.pay([10, 'ZORB.RMC'], '14')
  expect(write('fetch', { amount: '1' })).toMatchObject({ code: '0', msg: expect.stringContaining('moved out') })
  expect(read('balance')).toMatchObject({ balance: 1_810, transferStatus: '03' })
})

test('coins come from outside, and go there above a minimum and for a fee', () => {
  const address = String(read('rechargeAddress'))
  runControl(world, 'services.payIn', { address, amount: 40 })
  expect(read('balance')).toMatchObject({ balance: 1_900.5 })
  expect(read('limit')).toEqual({ withdrawMinAmount: 10, gateFee: 0.002, gateFeeType: 1 })
  expect(write('withdraw', { amount: '9.99', address })).toMatchObject({ code: '0', msg: 'The minimum is 10 RMC.' })
  expect(write('withdraw', { amount: '1901', address })).toMatchObject({ code: '0' })
  expect(write('withdraw', { amount: '100', address })).toMatchObject({ code: '1' })
  expect(world.desk.payouts).toMatchObject([{ coin: 'RMC', address, amount: '100', received: '99.8' }])
  expect(read('pageHistory', { pageNumber: '1', pageSize: '10' })).toMatchObject({
    total: 26,
    list: [{ transType: 23, type: 2, balance: 100, toAddress: address }, {}, {}, {}, {}, {}, {}, {}, {}, {}],
  })
})

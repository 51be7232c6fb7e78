/*
 * Checks how contacts are bound and replaced and how a certification is applied for. Phones send
 * the requests, codes are read from the sandbox's inbox, and the account's record shows what was
 * really stored. Each test starts in a fresh world, but the steps within one build on each other.
 */
import { beforeEach, expect, test } from 'vitest'
import { World } from '../../world.ts'
import { serviceControls } from '../controls.ts'
import { Phone } from '../testPhone.ts'

let world: World
// The returned function runs after each test and ends its world.
beforeEach(() => {
  world = new World('certification')
  return () => world.end()
})

function logIn(name: string): Phone {
  const phone = new Phone(world, name)
  phone.logIn()
  return phone
}
/**
 * Reads the last code sent to anyone, so it has to be called right after the request for that
 * code.
 */
const newestCode = () => world.services.office.codes.inbox.at(-1)?.code ?? ''
const recordOf = (phone: Phone) => phone.get('/api/btsaccount/getbtsAccount', { btsAccount: phone.name }).data

test('a first contact is bound with the code that was sent to it', () => {
  const phone = logIn('tide-runner-5')
  const mobile = '+12685550142'
  const bind = (mobile: string, validCode: string) => phone.get('/api/btsaccount/bindMobile', { mobile, validCode })

  expect(phone.get('/api/getValidCode', { receiver: '+1268' })).toMatchObject({ code: '0' })
  phone.get('/api/getValidCode', { receiver: mobile })
  // The code went to the number ending in 42, so it does not bind the one ending in 43.
  expect(bind('+12685550143', newestCode())).toMatchObject({ code: '0', msg: 'The code is wrong.' })
  expect(bind(mobile, newestCode())).toMatchObject({ code: '1', data: 'Linked to your account.' })
  // The number is bound by now, so even a valid code would need a proof for scene 06 beside it.
  expect(bind(mobile, newestCode())).toMatchObject({ code: '0' })
  expect(recordOf(phone)).toMatchObject({ userMobile: mobile })
})

test('a bound contact is replaced within ten minutes of a code to a bound one', () => {
  const phone = logIn('pebble-3')
  // Requests a fresh code for the new address each time, so a refusal is due to the missing proof
  // and not to the code.
  const change = (email: string) => {
    phone.get('/api/getValidCode', { receiver: email })
    return phone.get('/api/btsaccount/bindEmail', { email, validCode: newestCode() })
  }
  const prove = (scene: string) => {
    const receiver = 'pebble@shore.example'
    phone.get('/api/getValidCode', { receiver, scence: scene })
    expect(phone.get('/api/isValidCode', { receiver, scene, validCode: newestCode() })).toMatchObject({ code: '1' })
  }
  const refused = { code: '0', msg: 'Enter a verification code first.' }

  expect(change('new@shore.example')).toMatchObject(refused)
  // Scene 06 belongs to mobile numbers; replacing an email address takes 05.
  prove('06')
  expect(change('new@shore.example')).toMatchObject(refused)
  prove('05')
  // One second more than the ten minutes for which a proof lasts.
  world.clock.advance(601_000)
  expect(change('new@shore.example')).toMatchObject(refused)
  prove('05')
  expect(change('new@shore.example')).toMatchObject({ code: '1' })
  // The replacement above has used up the proof.
  expect(change('newer@shore.example')).toMatchObject(refused)
  expect(recordOf(phone)).toMatchObject({ emailAddress: 'new@shore.example' })
})

test('an application for certification is reviewed', () => {
  const phone = logIn('tide-runner-5')
  const photo = world.services.office.photos.store(
    'http://localhost/gateway/file/uploadImage',
    Buffer.from('ffd8ff', 'hex'),
  )
  const application = {
    address: '幸福路十八号三单元二层',
    btsAccount: 'tide-runner-5',
    career: '教师',
    country: '192',
    idBackImage: photo,
    idFrontImage: photo,
    idHandImage: photo,
    idNumber: 'G1234567',
    idType: '2',
    realName: '陈晓',
    sex: 'F',
    token: 'token',
  }
  const apply = (changes: object = {}) => phone.secure('/api/btsaccount/realName', { ...application, ...changes })
  // Taking `address` out and adding it last sends the same fields in another order, which has to
  // be refused.
  const { address, ...rest } = application
  const faults: readonly [string, ReturnType<typeof apply>][] = [
    ['in this order', phone.secure('/api/btsaccount/realName', { ...rest, address })],
    ['career must be a text', apply({ career: '' })],
    ['unknown country', apply({ country: '2000' })],
    ['idHandImage', apply({ idHandImage: 'http://localhost/gateway/file/1' })],
  ]
  for (const [fault, reply] of faults) expect(reply).toMatchObject({ code: '0', msg: expect.stringContaining(fault) })
  // None of the faulty applications may have left a trace.
  expect(recordOf(phone)).toMatchObject({ realNameFlag: 0 })

  expect(apply()).toMatchObject({ code: '1', msg: expect.stringContaining('reviewed') })
  expect(recordOf(phone)).toMatchObject({ realNameFlag: 1 })
  // Sending the form only ever sets the flag to 1, so the result of the review comes from a
  // control.
  serviceControls(world.services).setRealName({ account: 'tide-runner-5', flag: 3 })
  expect(recordOf(phone)).toMatchObject({ realNameFlag: 3 })
})

/*
 * Takes the card endpoints through application, activation, PIN change and top-up, as a phone
 * would call them. Each test gets its own world and logs a phone in. Steps that no phone request
 * performs, such as the approval, go through a control or the world's clock. The order of the
 * calls matters, because each step relies on the card state that the one before it left.
 */
import { beforeEach, expect, test } from 'vitest'
import { runControl } from '../../controls.ts'
import { World } from '../../world.ts'
import { Phone } from '../testPhone.ts'
import { seedAnswer } from './Cards.ts'

let world: World
// Vitest calls the returned function after each test, so no world outlives its test.
beforeEach(() => {
  world = new World('card')
  return () => world.end()
})

function logIn(name: string): Phone {
  const phone = new Phone(world, name)
  phone.logIn()
  return phone
}
const infoOf = (phone: Phone) => phone.get('/api/debitcard/info', { btsAccount: phone.name })

test('a card is applied for, approved and activated with the printed number', () => {
  const phone = logIn('tide-runner-5')
  const own = { btsAccount: phone.name }
  // The application is accepted only with addresses that `store` has returned. The content may be
  // empty, because `store` does not look at it.
  const photo = world.services.office.photos.store('http://localhost/gateway/file/uploadImage', Buffer.from(''))
  const application = {
    firstName: 'Xiao',
    lastName: 'Chen',
    address: '幸福路十八号三单元二层',
    addressEn: 'Harbour Road 18, Floor 2.',
    certificateType: '02',
    certificateNumber: 'G1234567',
    countryCode: 'ZH',
    passportImage: photo,
    holdCertificateImage: photo,
    addressImage: photo,
    mailAddress: 'X.Chen@my-company.com',
    zipCode: '200001',
    phoneNumber: '+8613800427741',
    sex: 'F',
    province: 'Shanghai',
    city: 'Shanghai',
    birthday: '03-05-1990',
  }
  const apply = (changes: object) => phone.post('/api/userCardCertify/save', { ...application, ...changes })

  expect(infoOf(phone)).toMatchObject({ code: '2', msg: 'You have no card yet.' })
  expect(phone.get('/api/userCardCertify/checkHasCardCertify', own)).toMatchObject({ code: '1' })
  // Each change spoils one field, and the message has to name it. The address "x" passes its
  // pattern and fails only because no such photo is stored. None of these attempts may count as an
  // application, or the complete one below would be refused.
  for (const wrong of [{ firstName: 'Xiao2' }, { countryCode: '2' }, { birthday: '1990-03-05' }, { addressImage: 'x' }])
    expect(apply(wrong)).toMatchObject({ code: '0', msg: expect.stringContaining(Object.keys(wrong).join()) })
  expect(apply({})).toMatchObject({ code: '1', msg: expect.stringContaining('reviewed') })
  expect(phone.get('/api/userCardCertify/status', own)).toMatchObject({ data: '01' })
  expect(phone.get('/api/userCardCertify/checkHasCardCertify', own)).toMatchObject({ code: '0' })

  // Puts the account straight into the one state that can be activated: accepted, approved and
  // with a card that waits.
  const codes = { account: phone.name, application: '02', holder: '03', card: '02' }
  const printed = String(runControl(world, 'services.setCard', codes))
  expect(printed).toMatch(/^6222( \d{4}){3}$/)
  expect(infoOf(phone).data).toEqual({ cardHolderStatus: '03', status: '02' })
  const activate = (cardNumber: string, pwd = '402918') =>
    phone.get('/api/debitcard/setAnswerAndPwd', { answer: 'Wuhan', questionId: '1', pwd, cardNumber })
  expect(activate('6222000000000000')).toMatchObject({ code: '0' })
  // The card shows groups of four, but the endpoint compares the sixteen digits without spaces.
  const cardNumber = printed.replaceAll(' ', '')
  // Five digits are refused before the card changes, so the next call can still activate it.
  expect(activate(cardNumber, '40291')).toMatchObject({ code: '0' })
  expect(activate(cardNumber)).toMatchObject({ code: '1', data: 'Your card is being activated.' })
  expect(infoOf(phone)).toMatchObject({ data: { status: '03' } })
  // Activation takes exactly this long on the world's clock.
  world.clock.advance(60_000)
  expect(infoOf(phone)).toMatchObject({ data: { status: '04', cardNo: printed, assetBalance: 0 } })
})

test('a new PIN takes an answer and, each time, a code', () => {
  const phone = logIn('harbor-7')
  expect(phone.get('/api/debitcard/listAccountSecurityQuestion').data).toMatchObject([{ id: 2 }])
  // Asks for a code, reads it from the inbox and enters it, which gives the account one proof for
  // scene 07.
  const prove = () => {
    const receiver = 'lin@harbor.example'
    phone.get('/api/getValidCode', { receiver, scence: '07' })
    const validCode = world.services.office.codes.inbox.at(-1)?.code ?? ''
    phone.get('/api/isValidCode', { receiver, scene: '07', validCode })
  }
  const setPin = (answer = seedAnswer) =>
    phone.get('/api/debitcard/setCardPin', { answer, questionId: '2', pwd: '402918' })

  expect(setPin()).toMatchObject({ code: '0', msg: 'Enter a verification code first.' })
  prove()
  expect(setPin('Oak')).toMatchObject({ code: '0', msg: expect.stringContaining('answer') })
  // The right answer fails as well, because the attempt with "Oak" has already used up the proof.
  expect(setPin()).toMatchObject({ code: '0' })
  prove()
  expect(setPin()).toMatchObject({ code: '1', data: 'Your PIN has been changed.' })
})

test('a payment in ZTK tops an active card up and stands in its bill', () => {
  const phone = logIn('harbor-7')
  phone.pay([150, 'ZORB.ZTK'], '15')
  // The seeded balance of 3,842.16 plus 150.
  expect(infoOf(phone)).toMatchObject({ data: { assetBalance: 3_992.16 } })
  phone.pay([150, 'ZORB.USDT'], '15')
  new Phone(world, 'tide-runner-5').pay([150, 'ZORB.ZTK'], '15')
  // Neither payment reaches a card: the first is in a currency that cards refuse, the second is
  // from an account without an active card.
  expect(world.desk.unassigned).toHaveLength(2)

  const page = (pageNumber: string) =>
    phone.get('/api/debitcard/pageTransactionHistory', { pageNumber, pageSize: '10', btsAccount: phone.name }).data
  // The new deposit comes first. The empty objects match any row, so they check only that the page
  // holds ten.
  expect(page('1')).toMatchObject({
    list: [
      { description: 'Deposit', assetAmount: 150, assetSymbol: 'ZORB.ZTK' },
      { currency: 'USD' },
      ...Array(8).fill({}),
    ],
    total: 26,
    pageNum: 1,
  })
  // Two full pages take 20 of the 26 rows, which leaves 6.
  expect(page('3')).toMatchObject({ list: Array(6).fill({}) })
})

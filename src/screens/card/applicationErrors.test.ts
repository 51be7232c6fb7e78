import { expect, test } from 'vitest'
import { applicationErrors } from './applicationErrors'
import { type ApplicationForm, countryOf, emptyApplication } from './applicationForm'
import { cardApplication } from './cardApplication'

const good: ApplicationForm = {
  ...emptyApplication,
  province: 'Shanghai',
  city: 'Shanghai',
  firstName: 'Xiao',
  lastName: 'Chen',
  birthDate: '1990-03-05',
  certificateNumber: 'G1234567',
  phoneNumber: '013800427741',
  mailAddress: 'X@MY-COMPANY.com',
  addressEn: 'HarbourRoad18,Floor2.',
  address: '幸福路十八号三单元二',
  zipCode: '0123456789',
  passportImage: 'passport',
  addressImage: 'address',
  holdCertificateImage: 'held',
}

test.each<[typed: Partial<ApplicationForm>, errors: ReturnType<typeof applicationErrors>]>([
  [{}, {}],
  [
    { firstName: 'a'.repeat(21), province: 'b'.repeat(21) },
    { firstName: 'webapp.account.creditVerify.nameError', province: 'webapp.account.creditVerify.pcError' },
  ],
  [
    { lastName: '', city: 'Xi2' },
    { lastName: 'webapp.publicTips.tip05', city: 'webapp.publicTips.tip03' },
  ],
  [{ certificateNumber: 'G-123' }, { certificateNumber: 'webapp.account.creditVerify.idNumberError' }],
  [{ phoneNumber: '000' }, { phoneNumber: 'webapp.account.creditVerify.phoneNumberError' }],
  [{ phoneNumber: '+86138' }, { phoneNumber: 'app.digits_only' }],
  [{ mailAddress: 'to x@my.com,' }, { mailAddress: 'webapp.account.creditVerify.mailAddressError' }],
  [{ mailAddress: '<x@my.com>' }, { mailAddress: 'webapp.publicTips.tip01' }],
  [{ addressEn: 'Room12-3' }, { addressEn: 'webapp.account.creditVerify.enAddressError' }],
  [{ addressEn: 'a'.repeat(101) }, { addressEn: 'webapp.account.creditVerify.enAddressError' }],
  [{ address: '幸福路十八号三单元' }, { address: 'webapp.account.creditVerify.addressError' }],
  [{ zipCode: '01234567890' }, { zipCode: 'webapp.account.creditVerify.gsError' }],
  [{ birthDate: '' }, { birthDate: 'webapp.publicTips.tip05' }],
  [{ birthDate: '1900-01-31' }, { birthDate: 'webapp.account.creditVerify.birthDateError' }],
  [{ birthDate: '2990-03-05' }, { birthDate: 'webapp.account.creditVerify.birthDateError' }],
])('%o', (typed, errors) => {
  expect(applicationErrors({ ...good, ...typed })).toEqual(errors)
})

test('the services get the fields in their order', () => {
  expect(Object.entries(cardApplication({ ...good, sex: 'F' }))).toEqual([
    ['firstName', 'Xiao'],
    ['lastName', 'Chen'],
    ['address', '幸福路十八号三单元二'],
    ['addressEn', 'HarbourRoad18,Floor2.'],
    ['certificateType', '02'],
    ['certificateNumber', 'G1234567'],
    ['countryCode', 'ZH'],
    ['passportImage', 'passport'],
    ['holdCertificateImage', 'held'],
    ['addressImage', 'address'],
    ['mailAddress', 'X@MY-COMPANY.com'],
    ['zipCode', '0123456789'],
    ['phoneNumber', '+86013800427741'],
    ['sex', 'F'],
    ['province', 'Shanghai'],
    ['city', 'Shanghai'],
    ['birthday', '03-05-1990'],
  ])
})

test('the shown country is the chosen one; before a choice, the one that the initial values stand for', () => {
  const entry = (id: string, mobileCode: string) => ({ id, mobileCode, enName: '', cnName: '' })
  const [canada, china, states] = [entry('34', '1'), entry('1', '86'), entry('193', '1')]
  expect(countryOf(good, [canada, china])).toBe(china)
  expect(countryOf(good, [china, entry('ZH', '86')])?.id).toBe('ZH')
  expect(countryOf(good, [canada, states])).toBeUndefined()
  expect(countryOf({ ...good, countryCode: '193', mobileCode: '1' }, [canada, states])).toBe(states)
})

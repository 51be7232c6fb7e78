import { expect, test } from 'vitest'
import { realNameErrors } from './realNameErrors'
import { emptyForm, type RealNameForm, shownForm } from './realNameForm'

const good = {
  ...emptyForm,
  realName: 'Ana María López',
  idNumber: 'G1234567',
  career: '教师',
  address: '幸福路十八号三单元二',
}

test.each<[typed: Partial<RealNameForm>, errors: Partial<ReturnType<typeof realNameErrors>>]>([
  [{}, {}],
  [
    { realName: ' \t', idNumber: '' },
    { realName: 'zorbVerify.realNameError', idNumber: 'zorbVerify.idNumberError' },
  ],
  [{ realName: '  Ana   López ', idNumber: ' G 12 ' }, {}],
  [
    { realName: '<i>Ana', idNumber: '1>2' },
    { realName: 'webapp.publicTips.tip01', idNumber: 'webapp.publicTips.tip01' },
  ],
  [{ idType: '1', idNumber: '123456789012345' }, {}],
  [{ idType: '1', idNumber: '12345678901234567X' }, {}],
  [{ idType: '1', idNumber: '12345678901234567x' }, { idNumber: 'zorbVerify.idNumberError2' }],
  [{ idType: '1', idNumber: '1234567890123456' }, { idNumber: 'zorbVerify.idNumberError2' }],
  [
    { career: '', address: '' },
    { career: 'webapp.publicTips.tip05', address: 'webapp.publicTips.tip05' },
  ],
  [
    { career: '茶', address: '幸福路十八号三单元' },
    { career: 'zorbVerify.careerError', address: 'zorbVerify.addressError' },
  ],
  [
    { career: 'R&D', address: '幸福路，十八号三单元' },
    { career: 'webapp.publicTips.tip04', address: 'webapp.publicTips.tip04' },
  ],
])('%o', (typed, errors) => {
  const none = { realName: undefined, idNumber: undefined, career: undefined, address: undefined }
  expect(realNameErrors(shownForm({ ...good, ...typed }))).toEqual({ ...none, ...errors })
})

test('country and document are those that the list offers', () => {
  const countries = ['7', '1', '192'].map(id => ({ id, mobileCode: '', enName: '', cnName: '' }))
  const shown = (chosen: Partial<RealNameForm>, list = countries) => {
    const { country, idType } = shownForm({ ...good, ...chosen }, list)
    return [country, idType]
  }
  expect(shown({ idType: '1' })).toEqual(['1', '1'])
  expect(shown({ country: '192', idType: '1' })).toEqual(['192', '2'])
  expect(shown({}, countries.slice(0, 1))).toEqual(['7', '2'])
})

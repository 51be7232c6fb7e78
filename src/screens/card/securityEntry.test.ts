import { expect, test } from 'vitest'
import { entryError, pinErrors, type SecurityEntry } from './securityEntry'

const good: SecurityEntry = { questionId: '2', answer: 'Linden', pin: '402918', pinAgain: '402918' }
const incomplete = 'webapp.account.creditVerify.tip6'
const notSix = 'webapp.account.creditVerify.tip8'
const different = 'webapp.account.creditVerify.tip7'
const empty = 'webapp.publicTips.tip05'
const notDigits = 'app.digits_only'

test.each<[typed: Partial<SecurityEntry>, error?: string, pin?: string | undefined, pinAgain?: string]>([
  [{}],
  [{ cardNumber: '6222021988041736' }],
  [{ cardNumber: '' }, incomplete],
  [{ questionId: '' }, incomplete],
  [{ answer: '', pin: '1' }, incomplete, notSix, different],
  [{ pin: '' }, incomplete, empty, different],
  [{ pinAgain: '' }, incomplete, undefined, empty],
  [{ pin: '40291', pinAgain: '40291' }, notSix, notSix],
  [{ pin: '40291a', pinAgain: '40291a' }, notSix, notDigits, notDigits],
  [{ pin: '４０２９１８' }, notSix, notDigits, different],
  [{ pinAgain: '40291' }, different, undefined, different],
])('%o: %s', (typed, error, pin, pinAgain) => {
  const entry = { ...good, ...typed }
  expect(entryError(entry)).toBe(error)
  expect(pinErrors(entry)).toEqual({ pin, pinAgain })
})

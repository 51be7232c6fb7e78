import { text } from '@core/i18n/text'
import { expect, test } from 'vitest'
import { checkPassword } from './checkPassword'

const short = text('wallet.pass_length', { minLength: 12 })
const different = text('wallet_createErrMsg5')
const isName = text('wallet_createErrMsg7')
const good = 'narrow-bridge'

test.each<[...Parameters<typeof checkPassword>, boolean, string?]>([
  ['', undefined, undefined, false],
  ['elevenchars', undefined, undefined, false, short],
  ['twelve-chars', undefined, undefined, true],
  ['', '', undefined, false],
  [good, '', undefined, false],
  [good, good, undefined, true],
  [good, `${good}s`, undefined, false, different],
  ['', good, undefined, false, different],
  ['short', 'sho', undefined, false, different],
  ['short', 'short', undefined, false, short],
  [good, 'x', good, false, isName],
  [good, good, 'harbor-7', true],
])('"%s", again "%s", of %s: valid %s, %s', (password, confirmation, account, valid, error) => {
  expect(checkPassword(password, confirmation, account)).toMatchObject({ valid, error })
})

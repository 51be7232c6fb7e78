import { expect, test } from 'vitest'
import { isFullyCertified } from './isFullyCertified'

const certified = {
  btsAccount: 'harbor-7',
  userMobile: '+8613812346027',
  emailAddress: 'h@mail.example',
  realNameFlag: 3,
}

test.each([
  ['with both contacts and a proved identity', {}, true],
  ['under review', { realNameFlag: 1 }, false],
  ['without a mobile number', { userMobile: '' }, false],
  ['without an email address', { emailAddress: '' }, false],
])('a user %s', (_, change, expected) => {
  expect(isFullyCertified({ ...certified, ...change })).toBe(expected)
})

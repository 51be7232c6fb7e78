import { expect, test } from 'vitest'
import { referrerOf } from './referrerOf'

test.each([
  ['?ref=bob&r=', 'bob'],
  ['?a=1&referrer[]=alice', 'alice'],
  ['?referral=carol&r=dan%2D1', 'dan-1'],
  ['?r=%E0%A4%A', undefined],
  ['?preferrer=eve', undefined],
  ['', undefined],
])('"%s" names %s', (search, referrer) => expect(referrerOf(search)).toBe(referrer))

import { expect, test } from 'vitest'
import { textError } from './textError'

test.each([
  ['', undefined, 'webapp.publicTips.tip05'],
  ['<b>12', 'number', 'webapp.publicTips.tip01'],
  ['12a', 'number', 'app.digits_only'],
  ['１２', 'number', 'app.digits_only'],
  ['0123', 'number', undefined],
  ['Müller', 'english', 'webapp.publicTips.tip03'],
  ['Mueller', 'english', undefined],
  ['me@home', 'specialSymbol', 'webapp.publicTips.tip04'],
  ['幸福路，三号', 'specialSymbol', 'webapp.publicTips.tip04'],
  ['[x]', 'specialSymbol', 'webapp.publicTips.tip04'],
  ['50%-a_b+"\\’', 'specialSymbol', undefined],
  ['a,b', undefined, undefined],
] as const)('"%s" as %s: %s', (text, kind, error) => {
  expect(textError(text, kind)).toBe(error)
})

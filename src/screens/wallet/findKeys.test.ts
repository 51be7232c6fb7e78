import { PrivateKey } from '@chainlib/ecc'
import { IntlActions } from '@core/i18n/IntlActions'
import { beforeAll, expect, it } from 'vitest'
import { describeKeys, findKeys } from './findKeys'

const [one, two] = ['one', 'two'].map(seed => PrivateKey.fromSeed(seed).toWif())
const wrong = `${one?.slice(0, -1)}${one?.endsWith('x') ? 'y' : 'x'}`

beforeAll(() => IntlActions.switchLocale('en'))

it.each([
  ['', 'Found  key.'],
  ['Kx and other words', 'Found  key.'],
  [wrong, 'Found  and 1 invalid key.'],
  [`${wrong}\n${wrong}`, 'Found  and 2 invalid keys.'],
  [`my key: "${one}".`, 'Found 1 valid key.'],
  [`${one?.slice(0, 20)}\xad${one?.slice(20)}`, 'Found 1 valid key.'],
  [`${one},${two}`, 'Found 2 valid keys.'],
  [`${one} ${one}`, 'Found 2 valid keys.'],
  [`${one} ${wrong}`, 'Found 1 valid and 1 invalid key.'],
  [`${wrong} ${one} ${wrong}`, 'Found 1 valid and 2 invalid keys.'],
])('in "%s": %s', async (typed, message) => {
  expect(describeKeys(await findKeys(typed))).toBe(message)
})

it('gives keys in the order in which they stand', async () => {
  const { valid } = await findKeys(`${two} ${one}`)
  expect(valid.map(key => key.private_plainhex)).toEqual(['two', 'one'].map(seed => PrivateKey.fromSeed(seed).toHex()))
})

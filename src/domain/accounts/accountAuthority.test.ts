import type { Authority } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { type AuthorityLevel, accountAuthority, authorityWeight } from './accountAuthority'

/** "2: mine 1, theirs 1, #bob": the threshold, then keys with their weights and named accounts. */
function authority(text: string): Authority {
  const [threshold, list = ''] = text.split(':')
  const entries = list.split(',').flatMap(entry => (entry.trim() ? [entry.trim()] : []))
  const weights = (fits: (entry: string) => boolean) =>
    entries.filter(fits).map(entry => {
      const [name = '', weight = 1] = entry.split(' ')
      return [name, Number(weight)] as const
    })
  return {
    weight_threshold: Number(threshold),
    key_auths: weights(entry => !/^[#@]/.test(entry)),
    address_auths: weights(entry => entry.startsWith('@')),
    account_auths: weights(entry => entry.startsWith('#')),
  }
}

type People = Readonly<Record<string, readonly [owner: string, active: string] | undefined>>

function levelIn(people: People, name: string) {
  const getAccount = (id: string) => {
    const [owner, active] = people[id] ?? []
    return owner && active ? { owner: authority(owner), active: authority(active) } : undefined
  }
  const reach = { hasKey: (key: string) => key.startsWith('mine'), hasAddress: (at: string) => at === '@mine' }
  return accountAuthority(getAccount(name), { ...reach, getAccount })
}

const none = '1: theirs'
const mine = ['1: mine', none] as const
const stranger = [none, none] as const
const half = ['2: mine, theirs', none] as const

test.each<[expected: AuthorityLevel | undefined, why: string, people: People]>([
  ['full', 'the owner key', { me: mine }],
  ['full', 'all keys of the active authority', { me: [none, '2: mine1, mine2'] }],
  ['partial', 'one of two keys', { me: [none, '2: mine, theirs'] }],
  ['full', 'a threshold of 0', { me: ['0:', none] }],
  ['none', 'no key', { me: stranger }],
  ['full', 'addresses alone', { me: [none, '1: @mine'] }],
  ['none', 'an unknown address', { me: [none, '1: @theirs'] }],
  ['full', 'the only named account', { me: ['1: #a', none], '#a': mine }],
  ['partial', 'one of two named accounts', { me: ['1: #a, #b', none], '#a': mine, '#b': stranger }],
  ['partial', 'one named account, while the other is loading', { me: ['1: #a, #b', none], '#a': mine }],
  ['partial', 'named accounts that are all partial', { me: ['1: #a, #b', none], '#a': half, '#b': half }],
  [undefined, 'an account is still loading', { me: ['1: #a, #b', none], '#a': stranger }],
  [undefined, 'a named account that loads counts more than a key', { me: ['2: mine, #a', none] }],
  ['full', 'what is loading does not matter when the keys suffice', { me: ['1: #a', '1: mine'] }],
  ['full', 'a named account of a named account', { me: ['1: #a', none], '#a': ['1: #b', none], '#b': mine }],
  [
    'none',
    'the third name in a row',
    { me: ['1: #a', none], '#a': ['1: #b', none], '#b': ['1: #c', none], '#c': mine },
  ],
  ['none', 'accounts that name each other', { me: ['1: #a', none], '#a': ['1: #b', none], '#b': ['1: #a', none] }],
  [undefined, 'an account that is loading', {}],
])('%s by %s', (expected, _, people) => expect(levelIn(people, 'me')).toBe(expected))

test('no weight is counted beyond the threshold', () => {
  const asked: string[] = []
  const holds = (name: string) => asked.push(name) > 0
  expect(
    authorityWeight(
      [
        ['a', 2],
        ['b', 1],
        ['c', 1],
      ],
      3,
      holds,
    ),
  ).toBe('full')
  expect(asked).toEqual(['a', 'b'])
})

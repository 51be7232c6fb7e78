import { expect, test } from 'vitest'
import { freeNameLike, judgeNewName, nameError, passwordNameRules, readName, walletNameRules } from './nameRules'

test.each([
  ['Alice', 'alice'],
  ['Bob_1', 'bob'],
  ['_bob', 'bob'],
  ['bo b', 'bo'],
  ["lin'wei", 'linwei'],
  ['lin\u2006wei', 'linwei'],
  ['har\u00adbor\ufffc-7', 'harbor-7'],
  ['陈', ''],
])('typed "%s" is the name "%s"', (typed, name) => {
  expect(readName(typed)).toBe(name)
})

test.each([
  ['', undefined],
  ['alice-1', undefined],
  ['ab', 'longer'],
  ['abc.de', 'longer'],
  ['abc.', 'letter'],
  ['1abc', 'letter'],
  ['ab--c', 'row'],
  ['abc-', 'digit'],
])('the name "%s" breaks the rule "%s"', (name, rule) => {
  const error = rule && `account.name_input.${rule}`
  expect(nameError(name, passwordNameRules)).toBe(error)
  expect(nameError(name, walletNameRules)).toBe(error)
})

test('names with a password are short, those of the wallet as long as the chain allows', () => {
  const error = 'account.name_input.shorter'
  expect([20, 21].map(length => nameError('a'.repeat(length), passwordNameRules))).toEqual([undefined, error])
  expect([63, 64].map(length => nameError('a'.repeat(length), walletNameRules))).toEqual([undefined, error])
})

test('a premium name is an error where only cheap names are free, else it gets a warning', () => {
  const judge = (name: string, rules: typeof passwordNameRules, cheapOnly: boolean) =>
    judgeNewName(name, rules, { cheapOnly, isTaken: false })
  const premium = 'account.name_input.premium_name_warning'
  expect(judge('xyz', passwordNameRules, true)).toEqual({ valid: false, remark: premium })
  expect(judge('xyz', walletNameRules, true)).toEqual({ valid: false, remark: 'wallet_createErrMsg' })
  expect(judge('bcd', passwordNameRules, true)).toEqual({ valid: false, remark: premium })
  expect(judge('bcd', walletNameRules, true)).toEqual({ valid: true, remark: undefined })
  expect(judge('alice', passwordNameRules, false)).toEqual({ valid: true, remark: 'wallet_createErrMsg2' })
  expect(judge('bob2', passwordNameRules, true)).toEqual({ valid: true, remark: undefined })
  expect(judge('', passwordNameRules, true)).toEqual({ valid: false, remark: undefined })
})

test.each([
  ['annalind', [], 'annalind-1'],
  ['annalind', ['annalind', 'annalind-1'], 'annalind-2'],
  ['annalind1', [], undefined],
  ['an', [], undefined],
  ['a'.repeat(18), [], `${'a'.repeat(18)}-1`],
  ['a'.repeat(19), [], undefined],
])('a free name like "%s", if %j are taken, is %s', (name, taken, free) => {
  expect(freeNameLike(name, passwordNameRules, taken)).toBe(free)
})

test('a taken name cannot be had', () => {
  const taken = judgeNewName('alice', passwordNameRules, { cheapOnly: false, isTaken: true })
  expect(taken).toEqual({ valid: false, remark: 'wallet_nameExist' })
})

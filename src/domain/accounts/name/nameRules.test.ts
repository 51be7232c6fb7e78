import { expect, test } from 'vitest'
import {
  freeNameLike,
  hasOtherLetters,
  judgeNewName,
  nameError,
  passwordNameRules,
  readName,
  walletNameRules,
} from './nameRules'

test.each([
  ['Alice', 'alice', false],
  ['alice ', 'alice', false],
  ['Bob_1', 'bob', true],
  ['_bob', 'bob', true],
  ['bo b', 'bo', true],
  ["lin'wei", 'linwei', false],
  ['lin\u2006wei', 'linwei', false],
  ['har\u00adbor\ufffc-7', 'harbor-7', false],
  ['陈', '', true],
  ['chen陈', 'chen', true],
  ['', '', false],
])('typed "%s" is the name "%s"; has it other letters? %s', (typed, name, hasOthers) => {
  expect(readName(typed)).toBe(name)
  expect(hasOtherLetters(typed)).toBe(hasOthers)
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

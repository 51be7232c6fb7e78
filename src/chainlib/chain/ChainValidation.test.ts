import { expect, test } from 'vitest'
import { ChainValidation } from './ChainValidation'

const { is_account_name, is_account_name_error, is_cheap_name, is_object_id, is_valid_symbol_error, required } =
  ChainValidation

test.each([
  ['ab', false],
  ['a.b', true],
  ['abc.d1', true],
  ['a'.repeat(63), true],
  ['a'.repeat(64), false],
  ['abc..def', false],
  ['.abc', false],
  ['abc.', false],
  ['abc-', false],
  ['a--b', false],
  ['Abc', false],
  ['abc\n', false],
  ['', false],
])('account name %j: %s', (name, valid) => {
  expect(is_account_name(name)).toBe(valid)
})

test('a short name is valid with allow_too_short', () => {
  expect(is_account_name('ab', true)).toBe(true)
  expect(is_account_name('a'.repeat(64), true)).toBe(false)
})

test.each([
  ['', 'Account name should not be empty.'],
  ['ab', 'Account name should be longer.'],
  ['a'.repeat(64), 'Account name should be shorter.'],
  ['~abc', 'Account name should start with a letter.'],
  ['abc.1de', 'Each account segment should start with a letter.'],
  ['abc_de', 'Account name should have only letters, digits, or dashes.'],
  ['ab--c', 'Account name should have only one dash in a row.'],
  ['abc-', 'Account name should end with a letter or digit.'],
  ['abc.de', 'Each account segment should be longer'],
  ['abc.def', undefined],
])('what is wrong with the account name %j', (name, message) => {
  expect(is_account_name_error(name)).toBe(message)
})

test.each([
  ['1.2.100', true],
  ['2.1.0', true],
  ['1.2', false],
  ['1.2.3.4', false],
  ['1.2.x', false],
  [' 1.2.3', false],
  ['1.2.3-x', false],
  ['1.2.3\n', false],
  [1.2, false],
])('object id %j: %s', (value, valid) => {
  expect(is_object_id(value)).toBe(valid)
})

test.each([
  ['bob', false],
  ['bob1', true],
  ['b-ob', true],
  ['bcd', true],
  ['byd', false],
])('cheap name %s: %s', (name, cheap) => {
  expect(is_cheap_name(name)).toBe(cheap)
})

test.each([
  ['BTS', undefined],
  ['ABC.DEF', undefined],
  ['', 'Asset name should not be empty.'],
  ['A.B.C', 'Asset name should have only one dot.'],
  ['AB', 'Asset name should be longer.'],
  ['A'.repeat(17), 'Asset name should be shorter.'],
  ['1AB', 'Asset name should start with a letter'],
  ['ABC.', 'Asset name should end with a letter or number'],
  ['AbC', 'Asset name should contain only letters numbers and perhaps a dot.'],
])('what is wrong with the symbol %j', (symbol, message) => {
  expect(is_valid_symbol_error(symbol)).toBe(message)
})

test('a missing required value throws an error with its field', () => {
  expect(required(0, 'amount')).toBe(0)
  expect(() => required('', 'registrar')).toThrow('value required for registrar: ')
  expect(() => required([], 'votes')).toThrow('value required for votes: ')
})

import { describe, expect, it } from 'vitest'
import { parseObjectId } from './parseObjectId'
import { SerializerValidation as check } from './SerializerValidation'
import { toBigInt } from './toBigInt'

describe('valid values', () => {
  it.each([
    [() => check.required(0), 0],
    [() => check.required(''), ''],
    [() => check.to_number('7abc'), 7],
    [() => check.to_number('12.9'), 12],
    [() => check.to_number(undefined), undefined],
    [() => check.to_long(1.9), 1n],
    [() => check.to_long('0042.000'), 42n],
    [() => check.to_long(''), 0n],
    [() => check.to_long(String(2n ** 64n - 1n), '', true), 2n ** 64n - 1n],
    [() => check.to_long(String(-(2n ** 63n))), -(2n ** 63n)],
    [() => check.to_string(5n), '5'],
    [() => check.require_range(0, 255, 'abc'), 'abc'],
    [() => check.require_range(0, 255, '7'), '7'],
    [() => check.whole_number(1), 1],
    [() => check.require_protocol_type('account', '1.2.5'), '1.2.5'],
    [() => check.require_protocol_type('null', '1.0.5'), '1.0.5'],
    [() => check.get_protocol_instance('asset', '1.3.121'), 121],
    [() => check.get_protocol_type('1.3.0'), 3],
    [() => check.get_protocol_type_name('1.3.0'), 'asset'],
    [() => ['0123', 12, '', -1, 1.5, null].map(check.is_digits), [true, true, false, false, false, false]],
    [() => toBigInt(5), 5n],
    [() => toBigInt('9007199254740993'), 9007199254740993n],
  ])('%s', (call, result) => {
    expect(call()).toEqual(result)
  })
})

describe('invalid values', () => {
  it.each([
    [() => check.required(null, 'transaction'), 'value required transaction null'],
    [() => check.require_range(0, 255, 256, 'size'), 'out of range 256 size 256'],
    [() => check.require_range(0, 255, 2 ** 53, 'size'), 'overflow  9007199254740992'],
    [() => check.to_long(String(2n ** 64n), '', true), 'overflow  18446744073709551616'],
    [() => check.to_long(String(2n ** 63n)), 'overflow  9223372036854775808'],
    [() => check.to_long(2n ** 63n), 'overflow  9223372036854775808'],
    [() => check.to_long('42.5', 'amount'), 'overflow amount 42.5'],
    [() => check.to_long('1e5'), 'overflow  1e5'],
    [() => check.to_long('-0'), 'overflow  -0'],
    [() => check.unsigned('1-2'), 'unsigned required  1-2'],
    [() => check.whole_number('1.0'), 'whole number required  1.0'],
    [() => check.to_string(true), 'unsupported type : (boolean) true'],
    [
      () => check.require_protocol_type('account', '21.2.5', 'to'),
      'Expecting account in format 1.2.[0-9]+ instead of 21.2.5 to 21.2.5',
    ],
    [() => check.require_protocol_type('toString', '1.2.5'), 'Unknown object type toString  1.2.5'],
    [() => toBigInt('5.0'), 'whole amount required: 5.0'],
    [() => toBigInt(2 ** 53), 'whole amount required: 9007199254740992'],
    [() => toBigInt(''), 'whole amount required: '],
  ])('%s', (call, message) => {
    expect(call).toThrow(new Error(message))
  })
})

it('parses nothing but object ids', () => {
  expect(parseObjectId('1.2.345')).toEqual({ space: 1, type: 2, instance: 345 })
  const others = [
    '1.2',
    '1.2.3.4',
    ' 1.2.3',
    '1.2.3-x',
    '1.2.3\n',
    '1.2.03',
    '1.2.',
    `1.2.${2 ** 48}`,
    '256.2.1',
    'alice',
  ]
  expect(others.filter(parseObjectId)).toEqual([])
})

import { expect, test } from 'vitest'
import { addressError } from './addressError'

test.each([
  ['0x91d4e0B6', undefined],
  ['0x91d4e0B6 ', '地址中有空格，请删除'],
  // A Cyrillic letter.
  ['0\u044591d4e0B6', '地址中的“\u0445”不是英文字母或数字，请重新输入'],
])('the error of %j is %s', (address, error) => {
  expect(addressError(address)).toBe(error)
})

import { expect, test } from 'vitest'
import { maskEmail } from './maskEmail'

test.each([
  ['lin-wei@mail.example', 'li****ei@mail.example'],
  ['linwe@mail.example', 'li****we@mail.example'],
  ['linw@mail.example', 'linw@mail.example'],
  ['', ''],
])('%s shows as %s', (email, shown) => {
  expect(maskEmail(email)).toBe(shown)
})

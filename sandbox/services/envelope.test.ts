import { expect, test } from 'vitest'
import { openEnvelope, sealEnvelope, serviceKey } from './envelope.ts'

const harborKey = 'BTS6k9BL5hbhjwrvEJXkw9EjXBcQ1dD9ZsAzQmXzxdTc9uyN8Wdco'
const nonce = '447692800000017'

test('the services have the key that the app knows', () => {
  expect(serviceKey).toBe('BTS5nfWKdyCDXsibPW6GZPCegSH6pG6Fyk8bGpJ6wAYUeV1hCsqpL')
})

test.each([
  [
    '{"btsAccount":"harbor-7","realName":"陈 晓"}',
    nonce,
    '76e5ea89d81e3ea229aaa0c4496f55eafbb820e1f77ca3a866daacd26f5722c8bc76bcb07e25f3e1990902ce6e7d497de617fab9f99191b4b1e6ab71728b0538',
  ],
  ['harbor-7', nonce, 'f565746853cccdfa12d4f6cd0b29f5b0'],
  ['session-5c1', '447692800000274', '196b83e502a01751eaca97bb7cdbd8c2'],
])('%s is sealed and opened byte for byte', (text, nonce, cipher) => {
  expect(openEnvelope(cipher, harborKey, nonce)).toBe(text)
  expect(sealEnvelope(text, harborKey, nonce)).toBe(cipher)
})

test.each([
  ['another nonce', 'f565746853cccdfa12d4f6cd0b29f5b0', '447692800000018'],
  ['a changed byte', 'f565746853cccdfa12d4f6cd0b29f5b1', nonce],
  ['no hex digits', 'harbor-7', nonce],
])('%s does not open', (_, cipher, nonce) => {
  expect(() => openEnvelope(cipher, harborKey, nonce)).toThrow('the sealed text')
})

import { ChainConfig } from '@chainlib/ChainConfig'
import type { ChainAccount } from '@chainlib/chain/objects'
import { PublicKey } from '@chainlib/ecc'
import { serviceMemoPublicKey } from '@core/config'
import { expect, test } from 'vitest'
import { keyOfSeed } from '../../../sandbox/chain/signatures'
import { memoKeyFor } from './encodeMemo'

const payeeWith = (memo_key: string) => ({ name: 'alice', options: { memo_key } }) as unknown as ChainAccount

test('no memo can be copied from the chain to the services as a request', () => {
  ChainConfig.setPrefix('BTS')
  const request = '{"amount":"50","address":"1Boat","symbol":"ZORB.ZDV","token":"token"}'
  const other = keyOfSeed('alice')
  expect(memoKeyFor(payeeWith(other), request)).toBe(other)

  const key = PublicKey.fromStringOrThrow(serviceMemoPublicKey)
  const opposite = new PublicKey(key.Q?.negate())
  // All make the same secret with the payer's key. The last is that of a test network.
  for (const same of [key.toString(), opposite.toString(), key.toString('TEST')]) {
    ChainConfig.setPrefix(same.slice(0, -50))
    for (const memo of [request, `\ufeff ${request}`])
      expect(() => memoKeyFor(payeeWith(same), memo)).toThrow('他人可能利用含“{”的备注')
    for (const memo of ['13', '12|4|7|2|28.9999', '03|BTC|1Boat', 'harbor-7: "May" [3]'])
      expect(memoKeyFor(payeeWith(same), memo)).toBe(same)
  }
})

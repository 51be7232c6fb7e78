import type { ChainAsset } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { afterMarketFee, marketFeeText } from './marketFee'

const coin = (flags: number, market_fee_percent: number, max_market_fee: number | string = '1000000000000000') =>
  ({ options: { flags, market_fee_percent, max_market_fee } }) as ChainAsset

test.each([
  ['an issuer keeps a share', coin(1, 20), 100_000n, 99_800n, '0.2%'],
  ['rounded down', coin(1, 20), 100_499n, 100_299n, '0.2%'],
  ['and nothing of a tiny amount', coin(1, 20), 499n, 499n, '0.2%'],
  ['whatever its other flags are', coin(0x4f, 1), 1_000_000_000_000_001n, 999_900_000_000_001n, '0.01%'],
  ['up to all', coin(1, 10_000), 7n, 0n, '100%'],
  ['but not without the flag', coin(0x4e, 20), 100_000n, 100_000n, '0%'],
  ['nor without a share', coin(1, 0), 100_000n, 100_000n, '0%'],
  ['nor with a limit of 0', coin(1, 20, 0), 100_000n, 100_000n, '0%'],
  // Twenty trades of 5,000 each cost the limit.
  ['a limit holds for each trade of an order, not for all', coin(1, 20, 10), 100_000n, 99_800n, '0.2%'],
])('%s', (_, asset, received, left, share) => {
  expect(afterMarketFee(asset, received)).toBe(left)
  expect(marketFeeText(asset)).toBe(share)
})

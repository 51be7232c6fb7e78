import { expect, test } from 'vitest'
import { requireTerms, withdrawalTerms } from './requireTerms'

const share = (gateFee: number) => ({ gateFee, gateFeeType: 1 })
const fixed = (gateFee: number | null) => ({ gateFee, gateFeeType: 2 })

test.each([
  ['a higher fee', '0.02', fixed(0.0005), fixed(0.015), '手续费现为 0.015 BTC。'],
  ['a higher share', '0.02', share(0.005), share(0.5), '手续费现为 50%。'],
  ['a share that has become a fixed sum', '0.02', share(0.002), fixed(0.002), '手续费现为 0.002 BTC。'],
  ['a fee where there was none', '0.02', fixed(null), fixed(0.01), '手续费现为 0.01 BTC。'],
  ['a fee that cannot be read any more', '0.02', fixed(0.0005), fixed(null), '服务器的答复无法识别，请稍后重试。'],
  ['the same fee', '0.02', fixed(0.015), fixed(0.015), undefined],
  ['the same fee, of which nothing is left', '0.001', fixed(0.015), fixed(0.015), undefined],
  ['a lower fee', '0.02', share(0.5), fixed(0.0005), undefined],
  ['one percent less', '100', fixed(0), share(0.01), undefined],
  ['more than one percent less', '100', fixed(0), share(0.0101), '手续费现为 1.01%。'],
])('%s', (_, amount, shown, now, error) => {
  const check = () => requireTerms(withdrawalTerms(amount, shown, 'BTC'), withdrawalTerms(amount, now, 'BTC'))
  if (error) expect(check).toThrow(error)
  else expect(check).not.toThrow()
})

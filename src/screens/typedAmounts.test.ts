import { type AmountChecks, amountError } from '@domain/money/amountRules'
import { parseAmount } from '@domain/money/parseAmount'
import { transferRules } from '@domain/paying/transferRules'
import { gameDepositRules } from '@domain/products/gameDepositRules'
import { outsideRules } from '@domain/products/outsideRules'
import { plainDecimal, productRules } from '@domain/products/productRules'
import { purchaseRules } from '@domain/products/purchaseRules'
import { expect, test } from 'vitest'
import { swapRules } from './flash/swapRules'
import { kvqRules } from './gateway/partner/kvqRules'
import { coinRules, coreCoinRules } from './gateway/withdrawalRules'

const option = { id: '3', payAsset: 'ZORB.ZTK', swapRate: '0.5' }
const period = {
  id: '1',
  assetSwaps: 'ZORB.ZDV',
  assetSwapsId: '2',
  leftLimit: '9000',
  minLimit: '100',
  maxLimit: '9000',
  status: '',
  assetSwapsPayList: [option],
}
const missing = 'missing'

const forms: Readonly<Record<string, AmountChecks>> = {
  transfer: transferRules({ smallest: '0.00001 ZTK', isFeeCovered: () => true, isFixed: true }),
  product: { rules: productRules({ missing }) },
  dividend: { rules: productRules({ missing }), spelling: plainDecimal() },
  game: { rules: productRules({ missing, rules: gameDepositRules() }) },
  outside: { rules: outsideRules('0.01') },
  coin: coinRules(0.01),
  core: coreCoinRules(5),
  kvq: kvqRules({ coinType: 'QC', tradeRate: 1, lowerLimit: '0.01' }),
  fund: { rules: purchaseRules() },
  swap: { rules: productRules({ missing, rules: swapRules(period, option, 5) }) },
}

test.each([
  ['100', '100', 'transfer product dividend game outside coin core kvq fund swap'],
  ['12', '12', 'transfer product dividend game outside coin core kvq'],
  ['0.05', '0.05', 'transfer product dividend outside coin kvq'],
  ['.05', '0.05', 'transfer product outside'],
  ['5.', '5', 'transfer product'],
  ['1,000', '1000', 'transfer product game outside fund swap'],
  ['0100', '100', 'transfer product game outside coin core kvq fund swap'],
  [' 100 ', '100', 'transfer product game outside fund swap'],
  ['12.00', '12', 'transfer product dividend game outside coin kvq'],
  ['0.123456', '0.12345', 'transfer product dividend coin kvq'],
  // Of some products the services know the balance, and of the others the chain.
  ['5000.01', '5000.01', 'product dividend'],
])('"%s" is %s, in the forms that take it: %s', (typed, amount, takers) => {
  expect(parseAmount(typed, 5)).toBe(amount)
  expect(takersOf(typed)).toBe(takers)
})

test.each(['0.000001', '1,5', '0,050', '0x10', '1e3', '12abc', '-12', '1.2.3', '.', '0', ' ', '', undefined])(
  'no form takes "%s"',
  typed => expect(takersOf(typed)).toBe(''),
)

function takersOf(typed: string | undefined): string {
  const asset = { precision: 5, balance: '5000' }
  const takers = Object.entries(forms).filter(([, checks]) => amountError(typed, { ...asset, ...checks }) === undefined)
  return takers.map(([form]) => form).join(' ')
}

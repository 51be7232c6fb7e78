import type { ChainAsset, HistoryEntry } from '@chainlib/chain/objects'
import { expect, test } from 'vitest'
import { ownFills } from './ownFills'

const [base, quote] = ['1.3.1', '1.3.2'].map(id => ({ id, precision: 0 }) as ChainAsset)
const money = { asset_id: '1.3.1', amount: '2000' }
const goods = { asset_id: '1.3.2', amount: 1_000 }

test.each([
  ['a purchase', { pays: money, receives: goods, fee: { ...goods, amount: 2 } }, [998, 2_000]],
  ['a sale', { pays: goods, receives: money, fee: { ...money, amount: '4' } }, [1_000, 1_996]],
])('%s shows what has arrived after the market fee, at the price before it', (_, amounts, shown) => {
  if (!base || !quote) throw new Error('A market has two assets')
  const op: HistoryEntry['op'] = [4, { order_id: '1.7.9', account_id: '1.2.5', ...amounts }]
  const entry = { id: '1.11.3', op, block_num: 77, trx_in_block: 0, op_in_trx: 0, virtual_op: 1 }
  const [fill] = ownFills([entry], { base, quote })
  expect([fill?.receives.amount, fill?.pays.amount]).toEqual(shown)
  expect(fill?.getPrice()).toBe(2)
})

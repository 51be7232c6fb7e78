import { coreAmount, msOfTime } from '../amounts.ts'
import { credit } from '../balances.ts'
import { recordOperation } from '../history.ts'
import type { Objects } from '../Objects.ts'

/** Removes expired orders and credits their sellers with what was left to sell. */
export function expireOrders(objects: Objects): void {
  const { time, head_block_number } = objects.need('2.1', '2.1.0')
  for (const { id, seller, for_sale, sell_price, expiration } of [...objects.all('1.7')]) {
    if (msOfTime(expiration) > msOfTime(time)) continue
    objects.remove(id)
    const rest = { amount: for_sale, asset_id: sell_price.base.asset_id }
    credit(objects, seller, rest)
    recordOperation(
      objects,
      {
        wire: [2, { fee: coreAmount(0n), fee_paying_account: seller, order: id, extensions: [] }],
        result: [2, rest],
        virtual_op: 1,
        accounts: [seller],
      },
      { block_num: head_block_number, trx_in_block: 0, op_in_trx: 0 },
    )
  }
}

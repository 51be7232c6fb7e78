import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { AssetAmount } from '@chainlib/chain/objects'
import { coreAmount } from './amounts.ts'
import { blockInterval, firstBlock } from './Blocks.ts'
import type { Result } from './defineOperation.ts'
import { recordMatch, recordOperation } from './history.ts'
import type { Fill } from './market/match.ts'
import type { Objects } from './Objects.ts'
import { fees, past, traders } from './seed.ts'
import { amountOf, seedAccount } from './seedAmounts.ts'

const blocksPerHour = 3_600_000 / blockInterval

/** Adds the seed accounts' history. */
export function addInitialHistory(objects: Objects): void {
  const record = (hoursAgo: number, name: string, fields: object, result: Result, accounts: readonly string[]) => {
    const fee = coreAmount(BigInt(Math.round((fees[name]?.['fee'] ?? 0) * 100_000)))
    const wire: WireOperation = [Object.keys(fees).indexOf(name), { fee, ...fields, extensions: [] }]
    recordOperation(objects, { wire, result, accounts }, positionAt(hoursAgo))
  }
  for (const [index, event] of past.entries()) {
    const { hoursAgo } = event
    if ('amount' in event) {
      const [from, to] = [seedAccount(event.from), seedAccount(event.to)]
      record(hoursAgo, 'transfer', { from, to, amount: amountOf(event.amount) }, [0, {}], [from, to])
      continue
    }
    const seller = seedAccount(event.by)
    const [sells, wants] = [amountOf(event.sells), amountOf(event.wants)]
    const order = `1.7.${800_000 + index}`
    const placed = {
      seller,
      amount_to_sell: sells,
      min_to_receive: wants,
      expiration: '2030-01-01T00:00:00',
      fill_or_kill: false,
    }
    record(hoursAgo, 'limit_order_create', placed, [1, order], [seller])
    if (event.end === 'cancelled') {
      record(hoursAgo - 1, 'limit_order_cancel', { fee_paying_account: seller, order }, [2, sells], [seller])
      continue
    }
    const side = (account_id: string, order_id: string, pays: AssetAmount, receives: AssetAmount, is_maker: boolean) =>
      ({
        fee: { amount: 0, asset_id: receives.asset_id },
        order_id,
        account_id,
        pays,
        receives,
        fill_price: { base: sells, quote: wants },
        is_maker,
      }) satisfies Fill
    const taker = side(seedAccount(traders[0]), `1.7.${810_000 + index}`, wants, sells, false)
    recordMatch(objects, { taker, maker: side(seller, order, sells, wants, true) }, positionAt(hoursAgo - 1))
  }
}

function positionAt(hoursAgo: number) {
  return { block_num: firstBlock - Math.round(hoursAgo * blocksPerHour), trx_in_block: 0, op_in_trx: 0 }
}

import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { Fill, Match } from './market/match.ts'
import type { Objects } from './Objects.ts'
import type { Result } from './row.ts'

export interface Place {
  readonly block_num: number
  readonly trx_in_block: number
  readonly op_in_trx: number
}

interface Event {
  readonly wire: WireOperation
  readonly result: Result
  /** Counts what happens besides the operations that people send. */
  readonly virtual_op?: number
  readonly concerned: readonly string[]
}

/** Writes an operation down for everyone whom it concerns. */
export function remember(objects: Objects, { wire, result, virtual_op = 0, concerned }: Event, place: Place): void {
  const id = objects.newId('1.11')
  objects.put('1.11', { id, op: wire, result, ...place, virtual_op })
  for (const account of concerned) {
    const statistics = objects.need('2.6', objects.need('1.2', account).statistics)
    const link = objects.newId('2.9')
    objects.put('2.9', { id: link, account, operation_id: id, next: statistics.most_recent_op })
    objects.put('2.6', { ...statistics, most_recent_op: link, total_ops: statistics.total_ops + 1 })
  }
}

/** Both sides of a trade find it in their history. */
export function rememberMatch(objects: Objects, { taker, maker }: Match, place: Place): void {
  for (const [at, fill] of [taker, maker].entries())
    remember(
      objects,
      { wire: fillOperation(fill), result: [0, {}], virtual_op: at + 1, concerned: [fill.account_id] },
      place,
    )
}

export function fillOperation(fill: Fill): WireOperation {
  return [4, { ...fill }]
}

import type { WireOperation } from '@chainlib/chain/ChainNode'
import type { Result } from './defineOperation.ts'
import type { Fill, Match } from './market/match.ts'
import type { Objects } from './Objects.ts'

/** Where an operation is on the chain. */
export interface Position {
  readonly block_num: number
  readonly trx_in_block: number
  readonly op_in_trx: number
}

interface HistoryEvent {
  readonly wire: WireOperation
  readonly result: Result
  /** Above 0 for operations that the chain itself adds, such as fills. */
  readonly virtual_op?: number
  /** The accounts whose history lists it. */
  readonly accounts: readonly string[]
}

export function recordOperation(
  objects: Objects,
  { wire, result, virtual_op = 0, accounts }: HistoryEvent,
  position: Position,
): void {
  const id = objects.newId('1.11')
  objects.put('1.11', { id, op: wire, result, ...position, virtual_op })
  for (const account of accounts) {
    const statistics = objects.need('2.6', objects.need('1.2', account).statistics)
    const link = objects.newId('2.9')
    objects.put('2.9', { id: link, account, operation_id: id, next: statistics.most_recent_op })
    objects.put('2.6', { ...statistics, most_recent_op: link, total_ops: statistics.total_ops + 1 })
  }
}

/** Adds a fill to the history of each side. */
export function recordMatch(objects: Objects, { taker, maker }: Match, position: Position): void {
  for (const [index, fill] of [taker, maker].entries())
    recordOperation(
      objects,
      { wire: fillOperation(fill), result: [0, {}], virtual_op: index + 1, accounts: [fill.account_id] },
      position,
    )
}

export function fillOperation(fill: Fill): WireOperation {
  return [4, { ...fill }]
}

import type { Objects } from './Objects.ts'
import type { Operation, Result } from './operations.ts'

interface Place {
  readonly block_num: number
  readonly trx_in_block: number
  readonly op_in_trx: number
}

/** Writes an operation down for everyone whom it concerns. */
export function remember(objects: Objects, { wire, concerned }: Operation, result: Result, place: Place): void {
  const id = objects.newId('1.11')
  objects.put('1.11', { id, op: wire, result, ...place, virtual_op: 0 })
  for (const account of concerned(result)) {
    const statistics = objects.need('2.6', objects.need('1.2', account).statistics)
    const link = objects.newId('2.9')
    objects.put('2.9', { id: link, account, operation_id: id, next: statistics.most_recent_op })
    objects.put('2.6', { ...statistics, most_recent_op: link, total_ops: statistics.total_ops + 1 })
  }
}

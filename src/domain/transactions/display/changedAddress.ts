import type { OperationRow } from './operationRows'

/**
 * Returns the typed and the signed address of a withdrawal if they differ: the services return the memo that is signed. They
 * may write the same address in another way.
 */
export function changedAddress(rows: readonly OperationRow[]): { typed: string; signed: string } | undefined {
  for (const { shown } of rows) {
    if (!shown || !('address' in shown)) continue
    const { address: signed, typed } = shown
    if (typed !== undefined && typed !== signed) return { typed, signed }
  }
  return undefined
}

import { listOf, numeric, type Schema } from '@core/schema'
import * as v from 'valibot'

/** A page of a ledger, as the services send it. */
export interface RecordPage<Row> {
  readonly list: readonly Row[]
  /** The number of rows on all pages. */
  readonly total: number
  /** Counted from 1. */
  readonly pageNum: number
}

/** Rows of a ledger that load at a time. */
export const PAGE_SIZE = 10

/** Returns the schema of a page. Rows that do not match are left out. Without data there are no records. */
export function recordPage<Row>(row: Schema<Row>): Schema<RecordPage<Row>> {
  return v.nullish(v.object({ list: listOf(row), total: numeric, pageNum: numeric }), {
    list: [],
    total: 0,
    pageNum: 1,
  })
}

/** Returns the number of the page to request after this one. Undefined: it was the last. */
export function nextPage({ total, pageNum }: RecordPage<unknown>): number | undefined {
  return pageNum < Math.ceil(total / PAGE_SIZE) ? pageNum + 1 : undefined
}

/**
 * Returns the rows of all pages. New records move others to the next page: of rows with the same number the first one stays.
 * Rows with the number '' are all different.
 */
export function rowsOf<Row>(
  pages: readonly RecordPage<Row>[],
  numberOf: (row: Row) => string = () => '',
): readonly Row[] {
  const seen = new Set<string>()
  return pages
    .flatMap(({ list }) => list)
    .filter(row => {
      const number = numberOf(row)
      const isRepeated = seen.has(number)
      if (number) seen.add(number)
      return !isRepeated
    })
}

import type { Fields } from '../../Fields.ts'

/** Returns the page of `rows` that a request asks for. Pages are counted from 1. */
export function pageOf<Row>(rows: readonly Row[], fields: Fields, pageField: 'pageNum' | 'pageNumber' = 'pageNum') {
  const [pageNum, pageSize] = [count(fields, pageField), count(fields, 'pageSize')]
  return { list: rows.slice((pageNum - 1) * pageSize, pageNum * pageSize), total: rows.length, pageNum }
}

function count(fields: Fields, name: string): number {
  const text = fields.text(name)
  if (!/^[1-9]\d*$/.test(text)) throw new Error(`${name} must be a whole number above 0`)
  return Number(text)
}

import * as v from 'valibot'
import { text } from './i18n/text'
import { UserError } from './UserError'

/** Turns any value into an `Output`, or refuses it. */
export type Schema<Output> = v.GenericSchema<unknown, Output>

/** Returns a value from outside as its schema reads it, or throws a `UserError`. `source` is for the log. */
export function checked<Output>(schema: Schema<Output>, value: unknown, source: string): Output {
  const result = v.safeParse(schema, value)
  if (result.success) return result.output
  console.warn(`${source}: ${faultOf(result.issues[0])}`)
  throw new UserError(text('app.service_unreadable'))
}

/** Names the field, never its value: that may be a secret. */
function faultOf(issue: v.BaseIssue<unknown>): string {
  return `expected ${issue.expected} at "${v.getDotPath(issue) ?? ''}"`
}

/**
 * Schema of a list. Entries that do not match are left out, unless that leaves nothing. Without a list it is empty, because many servers
 * leave out empty ones. Where that would show missing balances or fees as none, `v.nonNullish` refuses it.
 */
export function listOf<Entry>(entry: Schema<Entry>): Schema<readonly Entry[]> {
  return v.pipe(
    v.nullish(v.array(v.unknown()), []),
    keep(value => matching(entry, value)),
  )
}

/** Schema of a record with any keys. Values that do not match are left out, unless that leaves nothing. */
export function recordOf<Value>(value: Schema<Value>): Schema<Readonly<Record<string, Value>>> {
  return v.pipe(
    v.record(v.string(), v.unknown()),
    v.transform(record => Object.entries(record)),
    keep(([name, field]) => matching(value, field).map(good => [name, good] as const)),
    v.transform(entries => Object.fromEntries(entries)),
  )
}

function keep<Item, Kept>(match: (item: Item) => readonly Kept[]) {
  return v.rawTransform<Item[], Kept[]>(({ dataset, addIssue, NEVER }) => {
    const kept = dataset.value.flatMap(match)
    if (kept.length > 0 || dataset.value.length === 0) return kept
    addIssue({ expected: 'matching entries' })
    return NEVER
  })
}

/** Returns a list with the value as its schema reads it, or an empty list if it does not match. */
export function matching<Output>(schema: Schema<Output>, value: unknown): [] | [Output] {
  const result = v.safeParse(schema, value)
  return result.success ? [result.output] : []
}

/** Returns a number without an exponent. The first formatter of a page takes long to create, and few numbers need one. */
function plain(value: number): string {
  const text = String(value)
  if (!text.includes('e')) return text
  return value.toLocaleString('en-US', { useGrouping: false, maximumFractionDigits: 20 })
}

/** Schema of a text that some services send as a number: 1e-7 becomes "0.0000001". */
export const textual: Schema<string> = v.pipe(
  v.union([v.string(), v.number()]),
  v.transform(value => (typeof value === 'number' ? plain(value) : value)),
)

/** Schema of a number that some services send as a text. "" is 0. */
export const numeric: Schema<number> = v.pipe(textual, v.transform(Number), v.number(), v.finite())

/** Schema of a decimal number as text: "12.50" stays as it is, 1e-7 becomes "0.0000001". Refuses "", "0,5" and "10 RMC". */
export const decimal: Schema<string> = v.pipe(
  textual,
  v.trim(),
  v.regex(/^-?(\d+(\.\d*)?|\.\d+)(e[-+]?\d\d?)?$/i),
  v.transform(value => (/e/i.test(value) ? plain(Number(value)) : value)),
)

/** Schema of a value that the rest of its record does not need: null in place of one that does not match. */
export function orNull<Output>(schema: Schema<Output>): Schema<Output | null> {
  const nullable: Schema<Output | null> = schema
  return v.fallback(nullable, null)
}

/** Schema of an amount: 0 if the services send none, null if it cannot be read, so that no balance looks lost. */
export const amount: Schema<number | null> = orNull(v.nullish(numeric, 0))

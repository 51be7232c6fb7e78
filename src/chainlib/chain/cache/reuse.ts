type PlainRecord = Readonly<Record<string, unknown>>

/**
 * Returns `next` with its unchanged parts taken from `held`, so that `===` tells which parts have changed. Both must
 * consist of JSON values and sets of strings.
 */
export function reuse<T>(held: unknown, next: T): T
export function reuse(held: unknown, next: unknown): unknown {
  if (held === next || typeof held !== 'object' || typeof next !== 'object' || !held || !next) return next
  if (Array.isArray(next)) return Array.isArray(held) ? reuseList(held, next) : next
  if (next instanceof Set) return held instanceof Set && sameMembers(held, next) ? held : next
  return isRecord(held) && isRecord(next) ? reuseRecord(held, next) : next
}

/**
 * Returns `held` with the members of `newer`. Merges nested records too, unless their name is in `whole`, and replaces
 * everything else. Unchanged parts keep their identity.
 */
export function merge<T extends object>(held: object, newer: T, whole?: readonly string[]): T
export function merge(held: object, newer: object, whole: readonly string[] = []): object {
  if (!isRecord(held) || !isRecord(newer)) return newer
  let merged: Record<string, unknown> | undefined
  for (const key of Object.keys(newer)) {
    if (key === '__proto__') continue
    const before = held[key]
    const after = newer[key]
    const value =
      isRecord(before) && isRecord(after) && !whole.includes(key) ? merge(before, after) : reuse(before, after)
    if (value === before && (value !== undefined || Object.hasOwn(held, key))) continue
    merged ??= { ...held }
    merged[key] = value
  }
  return merged ?? held
}

function isRecord(value: unknown): value is PlainRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof Set)
}

/** Runs for every object of every notice. `for in` is fast because it creates no list of keys. */
function reuseRecord(held: PlainRecord, next: PlainRecord): PlainRecord {
  let same = true
  let members = 0
  let result: Record<string, unknown> | undefined
  for (const key in next) {
    members += 1
    const after = next[key]
    const before = held[key]
    if (before === after) continue
    const value = reuse(before, after)
    if (value !== before) same = false
    if (value !== after && key !== '__proto__') {
      result ??= { ...next }
      result[key] = value
    }
  }
  return same && members === countMembers(held) ? held : (result ?? next)
}

function countMembers(record: PlainRecord): number {
  let members = 0
  for (const _key in record) members += 1
  return members
}

function reuseList(held: readonly unknown[], next: readonly unknown[]): readonly unknown[] {
  let same = held.length === next.length
  let result: unknown[] | undefined
  for (const [index, after] of next.entries()) {
    const value = reuse(held[index], after)
    if (value !== held[index]) same = false
    if (value !== after) {
      result ??= [...next]
      result[index] = value
    }
  }
  return same ? held : (result ?? next)
}

function sameMembers(held: ReadonlySet<unknown>, next: ReadonlySet<unknown>): boolean {
  if (held.size !== next.size) return false
  for (const member of next) if (!held.has(member)) return false
  return true
}

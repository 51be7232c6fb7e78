import type { ChainObject } from '@chainlib/chain/objects'
import type { Kind, Records } from './records.ts'

type Tables = { readonly [K in Kind]: Map<string, Records[K] | null> }

function emptyTables(): Tables {
  return {
    '1.2': new Map(),
    '1.3': new Map(),
    '1.4': new Map(),
    '1.5': new Map(),
    '1.6': new Map(),
    '1.7': new Map(),
    '1.8': new Map(),
    '1.10': new Map(),
    '1.11': new Map(),
    '1.13': new Map(),
    '1.14': new Map(),
    '1.15': new Map(),
    '2.0': new Map(),
    '2.1': new Map(),
    '2.3': new Map(),
    '2.4': new Map(),
    '2.5': new Map(),
    '2.6': new Map(),
    '2.9': new Map(),
  }
}

export interface Changes {
  readonly made: readonly ChainObject[]
  readonly changed: readonly ChainObject[]
  /** As they were. */
  readonly removed: readonly ChainObject[]
}

/**
 * The chain's objects. A draft lies over another set: it shows what it would change and leaves what is below alone
 * until `commit`, so that a transaction that fails half-way leaves no trace.
 */
export class Objects {
  readonly #below: Objects | undefined
  readonly #tables = emptyTables()
  readonly #next = new Map<Kind, number>()

  constructor(below?: Objects) {
    this.#below = below
  }

  draft(): Objects {
    return new Objects(this)
  }

  get<K extends Kind>(kind: K, id: string): Records[K] | undefined {
    const own = this.#tables[kind].get(id)
    return own === undefined ? this.#below?.get(kind, id) : (own ?? undefined)
  }

  /** As `get`, for what must be there. */
  need<K extends Kind>(kind: K, id: string): Records[K] {
    const record = this.get(kind, id)
    if (!record) throw new Error(`object ${id} does not exist`)
    return record
  }

  /** Whatever bears this id. */
  find(id: string): ChainObject | undefined {
    const kind = kindOf(id)
    return kind && this.get(kind, id)
  }

  *all<K extends Kind>(kind: K): Iterable<Records[K]> {
    const own = this.#tables[kind]
    for (const record of this.#below?.all(kind) ?? []) if (!own.has(record.id)) yield record
    for (const record of own.values()) if (record) yield record
  }

  newId(kind: Kind): string {
    const number = this.#nextNumber(kind)
    this.#next.set(kind, number + 1)
    return `${kind}.${number}`
  }

  put<K extends Kind>(kind: K, record: Records[K]): void {
    const number = Number(record.id.slice(kind.length + 1))
    if (number >= this.#nextNumber(kind)) this.#next.set(kind, number + 1)
    this.#tables[kind].set(record.id, record)
  }

  /** For tests, which may make an object as odd as they like. */
  putAny(record: ChainObject): void {
    const kind = kindOf(record.id)
    if (!kind) throw new Error(`The chain keeps nothing under the id "${record.id}".`)
    if (isOfKind(kind, record)) this.put(kind, record)
  }

  remove(id: string): void {
    const kind = kindOf(id)
    if (!kind) return
    if (this.#below?.get(kind, id)) this.#tables[kind].set(id, null)
    else this.#tables[kind].delete(id)
  }

  /** Moves what a draft holds to the set below and tells what it was. */
  commit(): Changes {
    const below = this.#below
    const changes = { made: [], changed: [], removed: [] }
    if (below) for (const kind of kinds) this.#sink(kind, below, changes)
    return changes
  }

  #sink<K extends Kind>(
    kind: K,
    below: Objects,
    changes: { made: ChainObject[]; changed: ChainObject[]; removed: ChainObject[] },
  ): void {
    for (const [id, record] of this.#tables[kind]) {
      if (record) {
        changes[below.get(kind, id) ? 'changed' : 'made'].push(record)
        below.put(kind, record)
      } else {
        const before = below.get(kind, id)
        if (before) changes.removed.push(before)
        below.remove(id)
      }
    }
    const next = this.#next.get(kind)
    if (next !== undefined) below.#next.set(kind, next)
    this.#tables[kind].clear()
  }

  /** Number 0 often stands for none. */
  #nextNumber(kind: Kind): number {
    return this.#next.get(kind) ?? (this.#below ? this.#below.#nextNumber(kind) : 1)
  }
}

const layout = emptyTables()
const kinds = Object.keys(layout).filter(isKind)

function isKind(text: string): text is Kind {
  return Object.hasOwn(layout, text)
}

/** By the id alone. */
export function isOfKind<K extends Kind>(kind: K, record: ChainObject): record is Records[K] {
  return kindOf(record.id) === kind
}

/** Undefined for a text that is no id, and for a kind that the chain doesn't keep. */
function kindOf(id: string): Kind | undefined {
  const [, kind = ''] = /^(\d+\.\d+)\.\d+$/.exec(id) ?? []
  return isKind(kind) ? kind : undefined
}

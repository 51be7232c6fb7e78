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
  readonly added: readonly ChainObject[]
  readonly changed: readonly ChainObject[]
  /** In their last state. */
  readonly removed: readonly ChainObject[]
}

/** The chain's objects. A draft keeps its changes to itself until `commit`, so that a failed transaction changes nothing. */
export class Objects {
  readonly #base: Objects | undefined
  readonly #tables = emptyTables()
  readonly #next = new Map<Kind, number>()

  constructor(base?: Objects) {
    this.#base = base
  }

  draft(): Objects {
    return new Objects(this)
  }

  /** Returns a copy that later changes do not affect. */
  copy(): Objects {
    const copy = new Objects()
    for (const kind of kinds) for (const record of this.all(kind)) copy.putAny(record)
    return copy
  }

  get<K extends Kind>(kind: K, id: string): Records[K] | undefined {
    const own = this.#tables[kind].get(id)
    return own === undefined ? this.#base?.get(kind, id) : (own ?? undefined)
  }

  /** Returns the object, or throws if there is none. */
  need<K extends Kind>(kind: K, id: string): Records[K] {
    const record = this.get(kind, id)
    if (!record) throw new Error(`object ${id} does not exist`)
    return record
  }

  /** Returns an object of any kind. */
  find(id: string): ChainObject | undefined {
    const kind = kindOf(id)
    return kind && this.get(kind, id)
  }

  *all<K extends Kind>(kind: K): Iterable<Records[K]> {
    const own = this.#tables[kind]
    for (const record of this.#base?.all(kind) ?? []) if (!own.has(record.id)) yield record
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

  /** Puts an object of any kind, without checking its fields. */
  putAny(record: ChainObject): void {
    const kind = kindOf(record.id)
    if (!kind) throw new Error(`The chain has no objects with the id "${record.id}".`)
    if (isOfKind(kind, record)) this.put(kind, record)
  }

  remove(id: string): void {
    const kind = kindOf(id)
    if (!kind) return
    if (this.#base?.get(kind, id)) this.#tables[kind].set(id, null)
    else this.#tables[kind].delete(id)
  }

  /** Moves the draft's changes to the objects that it was made from. */
  commit(): Changes {
    const base = this.#base
    const changes = { added: [], changed: [], removed: [] }
    if (base) for (const kind of kinds) this.#commitKind(kind, base, changes)
    return changes
  }

  #commitKind<K extends Kind>(
    kind: K,
    base: Objects,
    changes: { added: ChainObject[]; changed: ChainObject[]; removed: ChainObject[] },
  ): void {
    for (const [id, record] of this.#tables[kind]) {
      if (record) {
        changes[base.get(kind, id) ? 'changed' : 'added'].push(record)
        base.put(kind, record)
      } else {
        const previous = base.get(kind, id)
        if (previous) changes.removed.push(previous)
        base.remove(id)
      }
    }
    const next = this.#next.get(kind)
    if (next !== undefined) base.#next.set(kind, next)
    this.#tables[kind].clear()
  }

  /** Starts at 1, because number 0 often means "none". */
  #nextNumber(kind: Kind): number {
    return this.#next.get(kind) ?? (this.#base ? this.#base.#nextNumber(kind) : 1)
  }
}

const layout = emptyTables()
const kinds = Object.keys(layout).filter(isKind)

function isKind(text: string): text is Kind {
  return Object.hasOwn(layout, text)
}

/** Checks the id only. */
export function isOfKind<K extends Kind>(kind: K, record: ChainObject): record is Records[K] {
  return kindOf(record.id) === kind
}

/** Undefined for a text that is no id, or an id of an unknown kind. */
function kindOf(id: string): Kind | undefined {
  const [, kind = ''] = /^(\d+\.\d+)\.\d+$/.exec(id) ?? []
  return isKind(kind) ? kind : undefined
}

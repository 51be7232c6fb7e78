import { listOf, type Schema } from './schema'
import { storage } from './storage'

/** A list of records that all open pages of the app and the next start share. */
export interface StoredList<Entry> {
  read(): readonly Entry[]
  /** Takes the place of the same entry, if there is one. Only logs a failure, such as full storage. */
  add(entry: Entry): void
  remove(entry: Entry): void
  /** Calls back when another page has changed the list, or removed everything. */
  follow(changed: () => void): void
}

export function storedList<Entry>(
  name: string,
  entry: Schema<Entry>,
  isSame: (one: Entry, other: Entry) => boolean,
): StoredList<Entry> {
  const read = () => storage.get<readonly Entry[]>(name, listOf(entry), [])
  const without = (removed: Entry) => read().filter(other => !isSame(other, removed))
  return {
    read,
    add: added => storage.remember(name, [...without(added), added]),
    remove(removed) {
      const others = without(removed)
      if (others.length > 0) storage.remember(name, others)
      else storage.remove(name)
    },
    follow: changed => storage.follow([name], changed),
  }
}

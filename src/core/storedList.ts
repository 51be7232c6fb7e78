import * as v from 'valibot'
import { matching, type Schema } from './schema'
import { storage } from './storage'

/**
 * A list of records that all open pages of the app and the next start share. Entries that this version cannot read stay in it: a later one
 * may have written them. Anything but a list needs another name.
 */
export interface StoredList<Entry> {
  /** Returns the entries of all pages, and those of this page that the storage has not taken. */
  read(): readonly Entry[]
  /** Takes the place of the same entry, if there is one. If the storage is full or forbidden, only this page knows the entry. */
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
  const shared = () => storage.get<readonly unknown[]>(name, v.array(v.unknown()), [])
  const others = <Item>(items: readonly Item[], removed: Entry) =>
    items.filter(item => !matching(entry, item).some(other => isSame(other, removed)))
  /** Entries that the storage has not taken. */
  let unstored: readonly Entry[] = []
  return {
    read: () => [...unstored.reduce(others<unknown>, shared()), ...unstored].flatMap(item => matching(entry, item)),
    add(added) {
      const isStored = storage.remember(name, [...others(shared(), added), added])
      unstored = [...others(unstored, added), ...(isStored ? [] : [added])]
    },
    remove(removed) {
      unstored = others(unstored, removed)
      const left = others(shared(), removed)
      if (left.length > 0) storage.remember(name, left)
      else storage.remove(name)
    },
    follow: changed => storage.follow([name], changed),
  }
}

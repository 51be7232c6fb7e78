import type { Announcement } from './services'

interface Neighbour extends Announcement {
  readonly place: number
}

/** Returns the announcements before and after a place in the list. `index` comes from the address. */
export function neighbours(
  list: readonly Announcement[],
  index: string,
): { readonly previous: Neighbour | undefined; readonly next: Neighbour | undefined } {
  const at = (place: number) => {
    const found = /^\d+$/.test(index) ? list[place] : undefined
    return found && { ...found, place }
  }
  return { previous: at(Number(index) - 1), next: at(Number(index) + 1) }
}

import { storage } from '@core/storage'
import * as v from 'valibot'

const TOLERANCE_MS = 60_000

const areClose = (one: number, other: number) => Math.abs(one - other) < TOLERANCE_MS

/**
 * Whether a new block can have a time that is `lead` ms ahead of this phone's clock. A clock that was slow counts as still slow
 * only if one of the `others` has the same lead: the user may have set it.
 */
export function isPlausible(lead: number, others: readonly { readonly lead: number }[]): boolean {
  const knownLag = storage.get('clockLag', v.number(), 0)
  return areClose(lead, 0) || (areClose(lead, knownLag) && others.some(other => areClose(other.lead, lead)))
}

/** Remembers that the phone's clock is slow if several nodes agree on it: the next search then need not ask them all. */
export function learnClockLag(lead: number, nodes: readonly { readonly lead: number }[]): void {
  const isShared = nodes.filter(node => areClose(lead, node.lead)).length > 1
  if (lead > 0 && isShared) storage.remember('clockLag', lead)
}

import * as v from 'valibot'
import { awaitTurn } from './awaitTurn'
import { refetchQuietly } from './queryClient'
import { storage } from './storage'

/** Record of the latest payment of all open pages: a random number, which never comes back and tells nothing about the user. */
const LATEST = 'latestPayment'

/** The record before the first payment. All records have 16 digits: full storage takes a new one only in place of one that is as long. */
const NONE = 2 ** 50

/** How long a question waits for the new balances. The services may hang, which a payment on the chain does not need. */
const READS_MS = 5000

/** The latest payment of this page. */
let own = NONE
/** The latest one of another page. */
let foreign = NONE

function latestForeign(): number {
  const latest = storage.get(LATEST, v.number(), own)
  if (latest !== own) foreign = latest
  return foreign
}

/**
 * Returns a function to call right before a payment. It waits for the turn of this page, and resolves to whether another one has paid
 * since the previous call, or since `watchPayments`. That can have been the same payment: the service reads have then been repeated,
 * and the caller asks the user. Otherwise it pays in the same task.
 */
export function watchPayments(): () => Promise<boolean> {
  if (!storage.has(LATEST)) storage.remember(LATEST, own)
  let known = latestForeign()
  return async () => {
    await awaitTurn()
    const latest = latestForeign()
    if (latest === known) return false
    known = latest
    await Promise.race([refetchQuietly(), new Promise(resolve => setTimeout(resolve, READS_MS))])
    return true
  }
}

/** To be called for each payment, right before it is sent. */
export function announcePayment(): void {
  const payment = Math.floor((1 + Math.random()) * NONE)
  if (storage.remember(LATEST, payment)) own = payment
}

/** Keeps the record for the other open pages while `clear` empties local storage. */
export function keepLatestPayment(clear: () => void): void {
  const latest = storage.get(LATEST, v.number(), NONE)
  clear()
  if (latest !== NONE) storage.remember(LATEST, latest)
}

import * as v from 'valibot'
import { awaitTurn } from './awaitTurn'
import { storage } from './storage'

/** Record of the latest payment of all open pages: a random number, which never comes back and tells nothing about the user. */
const LATEST = 'latestPayment'

/** The record before the first payment. All records have 16 digits: full storage takes a new one only in place of one that is as long. */
const NONE = 2 ** 50

/** The latest payment of this page. */
let own = NONE
/** The latest one of another page. */
let foreign = NONE

function latestForeign(): number {
  const latest = storage.get(LATEST, v.number(), own)
  if (latest !== own) foreign = latest
  return foreign
}

export interface PaymentWatch {
  /** Whether another page has paid since the watch began. That can have been the same payment. */
  isPaidElsewhere(): boolean
  /**
   * To be called right before a payment. Waits for the turn of this page, and resolves to whether another one has paid since the previous
   * call, or since the watch began: the caller asks the user, and repeats the service reads. Otherwise it pays in the same task.
   */
  mustAsk(): Promise<boolean>
}

/** Watches what other pages pay while a form or dialog is open. */
export function watchPayments(): PaymentWatch {
  if (!storage.has(LATEST)) storage.remember(LATEST, own)
  const first = latestForeign()
  let known = first
  return {
    isPaidElsewhere: () => latestForeign() !== first,
    async mustAsk() {
      await awaitTurn()
      const previous = known
      known = latestForeign()
      return known !== previous
    },
  }
}

/** To be called for each payment, right before it is sent. */
export function announcePayment(): void {
  const payment = Math.floor((1 + Math.random()) * NONE)
  if (storage.remember(LATEST, payment)) own = payment
}

/** Calls back when another page has paid or logged out. */
export function followPayments(react: () => void): void {
  storage.follow([LATEST], react)
}

/** Keeps the record for the other open pages while `clear` empties local storage. */
export function keepLatestPayment(clear: () => void): void {
  const latest = storage.get(LATEST, v.number(), NONE)
  clear()
  if (latest !== NONE) storage.remember(LATEST, latest)
}

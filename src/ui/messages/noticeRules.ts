import type { Notification } from './NotificationActions'

export const BRIEF_SECONDS = 3

/** Returns the time until a notice disappears by itself; 0 if it does not. */
export function secondsOf({ until, autoDismiss = until ? 0 : 10 }: Notification): number {
  return autoDismiss
}

/** Whether a notice disappears too soon to need a close button. Taps then reach what it covers, such as tabs. */
export function isBrief(notice: Notification): boolean {
  return secondsOf(notice) > 0 && secondsOf(notice) <= BRIEF_SECONDS
}

/** Whether a notice stays until something has ended or the user closes it. It then takes room instead of covering the page. */
export function isLasting(notice: Notification): boolean {
  return secondsOf(notice) === 0
}

/** Whether a notice covers the page until the user closes it or goes on. */
export function isCovering(notice: Notification): boolean {
  return !isBrief(notice) && !isLasting(notice)
}

/**
 * Whether a new notice takes the place of an earlier one: a repeated message does, and so does a success. But a success that stays
 * tells of a payment: two with the same words are two payments.
 */
export function replaces(notice: Notification, earlier: Notification): boolean {
  if (earlier.level === 'success' && isLasting(earlier)) return false
  return (notice.level === 'success' && earlier.level === 'success') || wordsOf(notice) === wordsOf(earlier)
}

const wordsOf = ({ message, detail }: Notification) => JSON.stringify([message, detail])

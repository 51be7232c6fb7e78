import { withTimeout } from '@chainlib/withTimeout'
import { text } from '@core/i18n/text'
import { storage } from '@core/storage'
import { UserError } from '@core/UserError'
import { type IDBPDatabase, type OpenDBCallbacks, openDB } from 'idb'

const TIMEOUT_MS = 5000

/** The browser does not allow databases, for instance in private windows. */
export class StorageForbiddenError extends UserError {}

const OPENED = 'databasesOpened'
/** Whether a database has opened here, also before the last start. Then the browser allows them. */
let hasOpened = storage.has(OPENED)

/** Opens a database. Throws a `UserError` if the browser allows none or does not answer: some databases neither open nor fail. */
export async function openDatabase<Stores>(
  name: string,
  version: number,
  callbacks: OpenDBCallbacks<Stores>,
): Promise<IDBPDatabase<Stores>> {
  // iPhones in Lockdown Mode have none. A `StorageForbiddenError` would bring an alert at each start, also to users who need no wallet.
  if (!('indexedDB' in globalThis)) throw new UserError(text('app.storage_missing'))
  // Some browsers throw at the call itself.
  const opening = Promise.resolve().then(() => openDB<Stores>(name, version, callbacks))
  try {
    const db = await withTimeout(
      needsRoom(() => opening),
      TIMEOUT_MS,
      new UserError(text('wallet.storage_silent')),
    )
    hasOpened = true
    rememberOpened()
    return db
  } catch (error) {
    // It may still open, and an open connection blocks the deletion of the database.
    opening.then(
      db => db.close(),
      () => undefined,
    )
    if (isNamed(error, 'VersionError')) throw new UserError(text('wallet.newer_version'), { cause: error })
    if (!isNamed(error, 'SecurityError') && !isLost(error)) throw error
    if (hasOpened) throw new UserError(text('wallet.storage_silent'), { cause: error })
    throw new StorageForbiddenError(text('app.storage_missing'), { cause: error })
  }
}

/** To be called after a log-out, which clears local storage: the browser still allows databases. */
export function rememberOpened(): void {
  if (hasOpened) storage.remember(OPENED, true)
}

/** Whether the platform has closed a database. iPhones do so to hidden pages, and may refuse to open it again. */
export const isLost = (error: unknown) => isNamed(error, 'InvalidStateError', 'UnknownError')

/** Runs a task with an open database. If the platform has closed it, calls `reopen` and throws a `UserError`. */
export async function unlessLost<Result>(task: () => Promise<Result>, reopen: () => void): Promise<Result> {
  try {
    return await task()
  } catch (error) {
    if (!isLost(error)) throw error
    reopen()
    throw new UserError(text('wallet.storage_silent'), { cause: error })
  }
}

/** Runs a task that stores something. Throws a `UserError` if the storage is full. */
export async function needsRoom<Result>(store: () => Promise<Result>): Promise<Result> {
  try {
    return await store()
  } catch (error) {
    if (!isNamed(error, 'QuotaExceededError')) throw error
    throw new UserError(text('app.storage_full'), { cause: error })
  }
}

function isNamed(error: unknown, ...names: readonly string[]): boolean {
  return error instanceof Error && names.includes(error.name)
}

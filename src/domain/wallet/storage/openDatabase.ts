import { withTimeout } from '@chainlib/withTimeout'
import { text } from '@core/i18n/text'
import { UserError } from '@core/UserError'
import { type IDBPDatabase, type OpenDBCallbacks, openDB } from 'idb'

const TIMEOUT_MS = 5000

/** The browser does not allow databases, for instance in private windows. */
export class StorageForbiddenError extends UserError {}

/** Whether this page has opened one. Then the browser allows them. */
let hasOpened = false

/** Opens a database. Throws a `UserError` if the browser allows none or does not answer: some databases neither open nor fail. */
export async function openDatabase<Stores>(
  name: string,
  version: number,
  callbacks: OpenDBCallbacks<Stores>,
): Promise<IDBPDatabase<Stores>> {
  // Some browsers throw at the call itself.
  const opening = Promise.resolve().then(() => openDB<Stores>(name, version, callbacks))
  try {
    const db = await withTimeout(
      needsRoom(() => opening),
      TIMEOUT_MS,
      new UserError(text('wallet.storage_silent')),
    )
    hasOpened = true
    return db
  } catch (error) {
    // It may still open, and an open connection blocks the deletion of the database.
    opening.then(
      db => db.close(),
      () => undefined,
    )
    if (isNamed(error, 'VersionError')) throw new UserError(text('wallet.newer_version'), { cause: error })
    if (!isNamed(error, 'InvalidStateError', 'SecurityError', 'UnknownError')) throw error
    // iPhones can take the databases from a page in the background, and give them back only to a new page.
    if (hasOpened) throw new UserError(text('wallet.storage_silent'), { cause: error })
    throw new StorageForbiddenError(text('app.storage_missing'), { cause: error })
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

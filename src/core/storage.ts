import { text } from './i18n/text'
import { matching, type Schema } from './schema'
import { UserError } from './UserError'

/** Prefix of the app's keys in local storage. */
export const STORAGE_KEY = '_vantrix_wallet__'

/** Some web views have no local storage, some browsers forbid its use. */
function platformStorage(): Storage | undefined {
  try {
    return globalThis.localStorage
  } catch {
    return undefined
  }
}

function write(key: string, value: string): void {
  const platform = platformStorage()
  if (!platform) throw new UserError(text('app.storage_missing'))
  try {
    platform.setItem(key, value)
  } catch (cause) {
    throw new UserError(text('app.storage_full'), { cause })
  }
}

function parsed(json: string | null | undefined): unknown {
  try {
    return JSON.parse(json ?? 'null')
  } catch {
    return undefined
  }
}

/** Small records that survive a restart, kept as JSON. */
export const storage = {
  /**
   * Returns a record as its schema reads it, or the fallback if the record is missing, does not match or is false, 0,
   * "" or null.
   */
  get<Value, Fallback = Value>(name: string, schema: Schema<Value>, fallback: Fallback): Value | Fallback {
    const record = parsed(platformStorage()?.getItem(STORAGE_KEY + name))
    const [value] = record ? matching(schema, record) : []
    return value === undefined ? fallback : value
  },

  set(name: string, value: unknown): void {
    write(STORAGE_KEY + name, JSON.stringify(value))
  },

  /** `set` for records that the app can do without. Only logs a failure, such as full storage. Returns whether it is stored. */
  remember(name: string, value: unknown): boolean {
    try {
      storage.set(name, value)
      return true
    } catch (error) {
      console.warn(`"${name}" could not be stored`, error)
      return false
    }
  },

  /** Stores a record that the phone's shell reads too: plain text, without the prefix. Undefined removes it. */
  share(name: string, value: string | undefined): void {
    if (value === undefined) platformStorage()?.removeItem(name)
    else write(name, value)
  },

  /** Returns what `share` has written. */
  shared(name: string): string | undefined {
    return platformStorage()?.getItem(name) ?? undefined
  },

  remove(name: string): void {
    platformStorage()?.removeItem(STORAGE_KEY + name)
  },

  /** Removes everything, also records without the prefix. */
  clear(): void {
    platformStorage()?.clear()
  },

  /**
   * Calls the `follow` of other pages, in which everything that this page has stored before can be read by then. Stores nothing
   * that stays.
   */
  announce(name: string): void {
    storage.remember(name, true)
    storage.remove(name)
  },

  /** Calls back when another page has announced or changed one of these records, or removed everything. */
  follow(names: readonly string[], changed: () => void): void {
    globalThis.addEventListener?.('storage', ({ key }) => {
      if (key === null || names.some(name => key === STORAGE_KEY + name)) changed()
    })
  },

  has(name: string): boolean {
    return (platformStorage()?.getItem(STORAGE_KEY + name) ?? null) !== null
  },
}

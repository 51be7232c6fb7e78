import { text } from './i18n/text'

/** Every record of the app stands in local storage under this beginning and its own name. */
export const STORAGE_KEY = '_vantrix_wallet__'

/** Some web views have no local storage, some browsers forbid its use. */
function platformStorage(): Storage | undefined {
  try {
    return globalThis.localStorage
  } catch {
    return undefined
  }
}

/** Small records that survive a restart, kept as JSON. */
export const storage = {
  /** What is missing or unreadable reads as the fallback, and so do false, 0, "" and null. */
  get<Value>(name: string, fallback: Value): Value {
    try {
      return JSON.parse(platformStorage()?.getItem(STORAGE_KEY + name) ?? 'null') || fallback
    } catch {
      return fallback
    }
  },

  set(name: string, value: unknown): void {
    const platform = platformStorage()
    if (!platform) throw new Error(text('app.storage_missing'))
    try {
      platform.setItem(STORAGE_KEY + name, JSON.stringify(value))
    } catch (cause) {
      throw new Error(text('app.storage_full'), { cause })
    }
  },

  remove(name: string): void {
    platformStorage()?.removeItem(STORAGE_KEY + name)
  },

  has(name: string): boolean {
    return (platformStorage()?.getItem(STORAGE_KEY + name) ?? null) !== null
  },
}

import type { CallOrderObject, ChainAsset, SettleOrderRecord } from './objects'

/** Events of the cache for the market screens, with their payloads. */
export interface ChainEvents {
  /** Ids of removed limit orders, in the order of their notice. */
  'cancel-order': readonly string[]
  /** Ids of removed call orders, in the order of their notice. */
  'close-call': readonly string[]
  'call-order-update': CallOrderObject
  /** The asset with its new feed. */
  'bitasset-update': ChainAsset
  'settle-order-update': SettleOrderRecord
}

type Listener<Name extends keyof ChainEvents> = (payload: ChainEvents[Name]) => void
type Listeners = { readonly [Name in keyof ChainEvents]: Set<Listener<Name>> }

const listeners: Listeners = {
  'cancel-order': new Set(),
  'close-call': new Set(),
  'call-order-update': new Set(),
  'bitasset-update': new Set(),
  'settle-order-update': new Set(),
}

const emitter = {
  on<Name extends keyof ChainEvents>(event: Name, listener: Listener<Name>): void {
    listeners[event].add(listener)
  },

  off<Name extends keyof ChainEvents>(event: Name, listener: Listener<Name>): void {
    listeners[event].delete(listener)
  },

  /** Logs a listener that throws, and still calls the others. */
  emit<Name extends keyof ChainEvents>(event: Name, payload: ChainEvents[Name]): void {
    for (const listener of listeners[event]) {
      try {
        listener(payload)
      } catch (error) {
        console.error(`listener of ${event}`, error)
      }
    }
  },
}

/** Returns the library's only emitter. */
export function EmitterInstance(): typeof emitter {
  return emitter
}

export interface BridgeReply {
  readonly code: '200' | '500'
  readonly message: string
  readonly [field: string]: string
}

type BridgeRecord = Readonly<Record<string, unknown>>

/** The channel to the phone's shell, which puts it into the page when it is ready. */
export interface NativeBridge {
  /** Registers the handler for the shell's requests with this name. */
  registerHandler(name: string, handler: (data: BridgeRecord, respond: (reply: BridgeReply) => void) => void): void
  /** Sends a request to the shell. */
  callHandler(name: string, data: BridgeRecord, onResponse: (response: unknown) => void): void
}

type BridgeCallback = (bridge: NativeBridge) => void

declare global {
  var NativeBridge: NativeBridge | undefined
  /** The shell calls these when its bridge is ready, oldest first. */
  var bridgeCallbackQueue: BridgeCallback[] | undefined
}

/** Calls back with the bridge as soon as the shell has created it. In a browser that never happens. */
export function setupNativeBridge(callback: BridgeCallback): void {
  if (globalThis.NativeBridge) {
    callback(globalThis.NativeBridge)
    return
  }
  globalThis.bridgeCallbackQueue ??= []
  globalThis.bridgeCallbackQueue.push(callback)
}

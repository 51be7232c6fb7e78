import type { ConnectionStatus } from '@chainlib-ws'
import { BaseStore } from '@core/BaseStore'
import { dispatcher } from '@core/dispatcher'

/**
 * "connecting": looking for a node and reading from it. "ready": the app can be used. "offline": no node has answered.
 * "stale": no node that answers has new blocks, so the whole chain pauses or the phone's clock is wrong.
 */
export type Phase = 'connecting' | 'ready' | 'offline' | 'stale'

/** Whether the app is connected to a node in this phase, and has read from it. */
export function isConnected(phase: Phase): boolean {
  return phase === 'ready' || phase === 'stale'
}

type SocketStatus = Exclude<ConnectionStatus, 'reconnect'>

export const BlockchainActions = {
  updateRpcConnectionStatus: dispatcher.action<SocketStatus>(),
  updatePhase: dispatcher.action<Phase>(),
}

class Store extends BaseStore<{ rpc_connection_status: SocketStatus | undefined; phase: Phase }> {
  constructor() {
    super({ rpc_connection_status: undefined, phase: 'connecting' })
    this.follow(BlockchainActions.updateRpcConnectionStatus, rpc_connection_status =>
      this.setState({ rpc_connection_status }),
    )
    this.follow(BlockchainActions.updatePhase, phase => this.setState({ phase }))
  }
}

/** The state of the connection to a chain node. */
export const BlockchainStore = new Store()

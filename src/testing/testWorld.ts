import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { Apis } from '@chainlib-ws/Apis'
import { vi } from 'vitest'
import { LocalSocket } from '../../sandbox/chain/LocalSocket'
import { World } from '../../sandbox/world'

/** For tests: creates a sandbox world, connects the app to it, and silences the console. */
export async function joinWorld(seed: string): Promise<World> {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  const world = new World(seed)
  vi.stubGlobal('WebSocket', LocalSocket.to(world.chain, world))
  await connect()
  return world
}

/** Connects to the world, also after the connection was cut. */
export async function connect(): Promise<void> {
  await Apis.open('ws://localhost/ws/1').init_promise
  await ChainStore.resetCache()
}

/**
 * Stops the time of phone and chain, which only `passTime` then advances. `vi.useRealTimers` drops the timers that are pending: the
 * chain cache can notify again only after the next `connect`.
 */
export function holdTime(world: World): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  // Makes the blocks that are due already: on a busy machine one would come in the middle of the next step.
  world.clock.advance(0)
}

/** Lets time pass at once, for the phone and for the chain. */
export async function passTime(world: World, seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second += 1) {
    await vi.advanceTimersByTimeAsync(1000)
    world.clock.advance(0)
  }
}

export async function leaveWorld(world: World): Promise<void> {
  await Apis.close()
  world.end()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
}

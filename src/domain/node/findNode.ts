import { chainNode } from '@chainlib/chain/ChainNode'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { chainClock } from '@chainlib/chain/chainClock'
import { Apis, type ApisInstance } from '@chainlib-ws'
import { loadFromNode } from './loadFromNode'
import { isPlausible, learnClockLag } from './phoneClock'

interface Found {
  readonly instance: ApisInstance
  /** By how many ms the node's newest block is ahead of this phone's clock. */
  readonly lead: number
}

/**
 * Whether the app learns of new blocks. The cache ignores the notices of a node whose newest block was more than a minute old by the
 * phone's clock when the app connected.
 */
export function hasNewBlocks(): boolean {
  return ChainStore.subscribed && !chainClock.hasStopped()
}

/**
 * Connects to the first node that answers, has new blocks, and names the time of this phone. If there is none, connects to the one
 * whose time differs least. Throws if none answers. `openingMs`: timeout for opening each socket.
 */
export async function findNode(urls: readonly string[], openingMs: number): Promise<ApisInstance> {
  const odd: Found[] = []
  for (const url of urls) {
    const found = await tryNode(url, openingMs)
    if (found && isPlausible(found.lead, odd) && hasNewBlocks()) return found.instance
    if (found) odd.push(found)
  }
  // The phone's clock is wrong, unless these nodes are. A payment stays valid as long as a block time is ahead: the node
  // with the smallest difference is used.
  odd.sort((one, other) => Math.abs(one.lead) - Math.abs(other.lead))
  for (const { instance, lead } of odd) {
    const found = instance === chainNode() ? { instance, lead } : await tryNode(instance.url, openingMs)
    if (!found) continue
    learnClockLag(found.lead, odd)
    return found.instance
  }
  throw new Error('No chain node has answered')
}

/** Connects to a node and loads the app's data from it. Resolves to undefined if it fails or leaves a call unanswered. */
async function tryNode(url: string, openingMs: number): Promise<Found | undefined> {
  try {
    const instance = Apis.open(url, openingMs)
    // What an earlier node has reported stays in the cache until this one has proved to serve the right chain. At a start there is
    // nothing to keep: the reads go out together with the question for the chain.
    if (ChainStore.subscribed) await instance.init_promise
    const lead = await loadFromNode()
    return instance === chainNode() ? { instance, lead } : undefined
  } catch {
    // Logged by the connection or the cache.
    Apis.close()
    return undefined
  }
}

import { chainId } from '@core/config'
import { storage } from '@core/storage'
import * as v from 'valibot'
import { pickedNode } from './rankNodes'

const chainIdSchema = v.pipe(v.string(), v.regex(/^[0-9a-f]{64}$/))

/** Returns the id of the last chain that the app was connected to, or that of the build before the first connection. */
export function knownChain(): string {
  return storage.get('lastChain', chainIdSchema, chainId)
}

/**
 * Whether a node may serve this chain. Wallets are stored for each chain: on another one the user's would be missing.
 * Only a node that the user has picked since the last connection may change the chain.
 */
export function isExpectedChain(chain: string, url: string): boolean {
  return pickedNode().includes(url) || chain === knownChain()
}

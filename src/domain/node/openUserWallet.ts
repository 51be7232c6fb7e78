import { ChainConfig } from '@chainlib/ChainConfig'
import { Apis } from '@chainlib-ws'
import { attempt } from './attempt'
import { knownChain } from './knownChain'

let isRefusalTold = false

/** Opens the wallet after a new connection. `cache` settles when the chain cache is reset. */
export async function openWalletOfNode(cache: Promise<unknown>): Promise<void> {
  const chainId = Apis.chainId()
  if (chainId) await open(chainId, cache)
}

/** Opens the wallet without a connection: that of the known chain. Also retries after a failure. */
export function openLastWallet(): Promise<void> {
  const connected = Apis.chainId()
  if (connected) return open(connected)
  const chainId = knownChain()
  // Public keys are written with the prefix of their chain.
  ChainConfig.setChainId(chainId)
  return open(chainId)
}

async function open(chainId: string, cache?: Promise<unknown>): Promise<void> {
  // Loaded here, because the first screen needs no ciphers and curves.
  const [{ openWallet, loadWalletData }, { StorageForbiddenError }, { followUser }] = await Promise.all([
    import('@domain/wallet/openWallet'),
    import('@domain/wallet/storage/openDatabase'),
    import('@domain/accounts/userEvents'),
  ])
  followUser()
  const error = await attempt(() => openWallet(chainId))
  if (error instanceof StorageForbiddenError && !isRefusalTold) {
    isRefusalTold = true
    alert("Can't access local storage.\nPlease make sure your browser is not in private/incognito mode.")
  }
  if (error) return
  await cache
  await attempt(loadWalletData)
}

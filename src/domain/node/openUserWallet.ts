import { ChainConfig } from '@chainlib/ChainConfig'
import { Apis } from '@chainlib-ws'
import { fileMissing } from '@core/missingFiles'
import { attempt } from './attempt'
import { BlockchainStore, isConnected } from './BlockchainStore'
import { knownChain } from './knownChain'

let isRefusalTold = false

/**
 * Opens the wallet, and opens it again after each new connection: the node may serve another chain. Returns a function that ends
 * this. To be called once the first screen shows, which needs no ciphers and curves.
 */
export function keepWalletOpen(): () => void {
  void openLastWallet()
  let before = BlockchainStore.getState().phase
  return BlockchainStore.listen(({ phase }) => {
    if (phase !== before && isConnected(phase)) void openLastWallet()
    before = phase
  })
}

/** Loads the code that opens the wallet, which the first screen does not need. */
export function loadWalletCode() {
  return Promise.all([
    import('@domain/wallet/openWallet'),
    import('@domain/wallet/storage/openDatabase'),
    import('@domain/accounts/userEvents'),
  ])
}

/** Opens the wallet of the connected chain, or of the known one without a connection. Also retries after a failure. */
export async function openLastWallet(): Promise<void> {
  const chainId = Apis.chainId() ?? knownChain()
  // Public keys are written with the prefix of their chain.
  ChainConfig.setChainId(chainId)
  const [{ openWallet, loadWalletData }, { StorageForbiddenError }, { followUser }] =
    await loadWalletCode().catch(fileMissing)
  followUser()
  const error = await attempt(() => openWallet(chainId))
  if (error instanceof StorageForbiddenError && !isRefusalTold) {
    isRefusalTold = true
    alert("Can't access local storage.\nPlease make sure your browser is not in private/incognito mode.")
  }
  if (!error) await attempt(loadWalletData)
}

import { ChainConfig } from '@chainlib/ChainConfig'
import { PrivateKey } from '@chainlib/ecc'
import type { WalletContent } from '../storage/walletDatabase'
import { BackupError, type BackupFault } from './BackupError'
import { createWalletBackup, decryptWalletBackup } from './walletBackup'

export interface Sealing {
  readonly publicKey: string
  readonly content: WalletContent
  /** The worker has no connection to a chain, which would set it. */
  readonly address_prefix: string
}
export interface Opening {
  /** The private key as hex digits. */
  readonly privateKey: string
  readonly file: Uint8Array
}
/** Errors are sent as texts, because they lose their class on the way to the page. */
export type Answer<Result> =
  { readonly result: Result } | { readonly reason: BackupFault } | { readonly failure: string }

addEventListener('message', ({ data }: MessageEvent<Sealing | Opening>) => {
  run(data).then(
    result => postMessage({ result }),
    error => postMessage(error instanceof BackupError ? { reason: error.reason } : { failure: String(error) }),
  )
})

function run(task: Sealing | Opening): Promise<Uint8Array | WalletContent> {
  if ('file' in task) return decryptWalletBackup(PrivateKey.fromHex(task.privateKey), task.file)
  ChainConfig.setPrefix(task.address_prefix)
  return createWalletBackup(task.publicKey, task.content)
}

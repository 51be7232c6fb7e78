import { type Dispatch, dispatcher } from '@core/dispatcher'
import type { WalletId } from '../storage/database'
import type { PrivateKeyTcomb } from '../storage/records'
import { HEADER_LENGTH, isBackup } from './splitBackup'

interface BackupSource extends WalletId {
  /** The wallet's keys when the file was made. */
  readonly keys: ReadonlyMap<string, PrivateKeyTcomb>
}

export interface IncomingFile {
  readonly name: string
  readonly contents: Uint8Array<ArrayBuffer>
  /** The wallet that the file was made of. Unknown for a file that the user has picked. */
  readonly source?: BackupSource
}

export const BackupActions = {
  /** Reads a file that the user has picked. If it is no backup, reads only its beginning. */
  incomingWebFile: dispatcher.asyncAction(async (dispatch: Dispatch<IncomingFile>, file: File) => {
    const beginning = await bytesOf(file.slice(0, HEADER_LENGTH))
    dispatch({ name: file.name, contents: isBackup(beginning) ? await bytesOf(file) : beginning })
  }),
  incomingBuffer: dispatcher.action<IncomingFile>(),
  reset: dispatcher.action(),
}

async function bytesOf(file: Blob): Promise<Uint8Array<ArrayBuffer>> {
  return new Uint8Array(await file.arrayBuffer())
}

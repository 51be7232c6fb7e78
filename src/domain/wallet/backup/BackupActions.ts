import { altObj, type Dispatch } from '@core/dispatcher'
import type { PrivateKeyTcomb } from '../storage/records'

export interface IncomingFile {
  readonly name: string
  readonly contents: Uint8Array<ArrayBuffer>
  /** Of the wallet that it was made from, as the key store held them. */
  readonly keys?: ReadonlyMap<string, PrivateKeyTcomb>
}

export const BackupActions = {
  /** A file that the user has picked. */
  incommingWebFile: altObj.asyncAction(async (dispatch: Dispatch<IncomingFile>, file: File) =>
    dispatch({ name: file.name, contents: new Uint8Array(await file.arrayBuffer()) }),
  ),
  incommingBuffer: altObj.action<IncomingFile>(),
  reset: altObj.action(),
}

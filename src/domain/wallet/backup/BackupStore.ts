import { hash } from '@chainlib/ecc'
import { BaseStore } from '@core/BaseStore'
import { BackupActions, type IncomingFile } from './BackupActions'
import { isBackup } from './splitBackup'

export interface BackupFile extends IncomingFile {
  readonly sha1: string
  /** Whether it begins like a backup. */
  readonly isBackup: boolean
}

interface State {
  readonly file: BackupFile | undefined
}

/** The backup file that was made or picked last. */
class Store extends BaseStore<State> {
  constructor() {
    super({ file: undefined })
    this.follow(BackupActions.incomingWebFile, this.#set)
    this.follow(BackupActions.incomingBuffer, this.#set)
    this.follow(BackupActions.reset, () => this.setState({ file: undefined }))
  }

  readonly #set = (file: IncomingFile): void => {
    this.setState({ file: { ...file, sha1: hash.sha1(file.contents, 'hex'), isBackup: isBackup(file.contents) } })
  }
}

export const BackupStore = new Store()

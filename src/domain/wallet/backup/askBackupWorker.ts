import { askWorker } from '@core/askWorker'
import type { WalletContent } from '../storage/walletDatabase'
import { BackupError } from './BackupError'
import type { Answer, Opening, Sealing } from './backup.worker'

// Compressing a thousand keys takes seconds on a phone. A worker keeps the page usable, and loads the compression.

async function ask<Task, Result>(task: Task): Promise<Result> {
  const worker = new Worker(new URL('./backup.worker.ts', import.meta.url), { type: 'module' })
  const answer = await askWorker<Task, Answer<Result>>(worker, task)
  if ('reason' in answer) throw new BackupError(answer.reason)
  if ('failure' in answer) throw new Error(answer.failure)
  return answer.result
}

export const askBackupWorker = {
  seal: (task: Sealing) => ask<Sealing, Uint8Array<ArrayBuffer>>(task),
  open: (task: Opening) => ask<Opening, WalletContent>(task),
}

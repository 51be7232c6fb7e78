import { TransactionBuilder } from '@chainlib/chain/transaction/TransactionBuilder'
import { watchPayments } from '@core/latestPayment'
import type { PendingTransaction } from '@domain/transactions/TransactionConfirmActions'
import { vi } from 'vitest'

/** For tests: returns an empty transaction for the confirm dialog. */
export function pendingTransaction(task: Partial<PendingTransaction> = {}): PendingTransaction {
  const keys = { unlock: async () => true, findSigners: async () => [] }
  return { transaction: new TransactionBuilder(), ...watchPayments(), ...keys, settle: vi.fn(), fail: vi.fn(), ...task }
}

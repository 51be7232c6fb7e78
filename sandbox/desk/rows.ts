import { serviceAccount } from '../chain/seed.ts'
import { withdrawKvq } from '../partner/withdraw.ts'
import { withdrawToKnownAddress, withdrawWithCode } from '../services/gateway/withdraw.ts'
import type { DeskRow } from './payment.ts'

/**
 * The first row that accepts a payment gets it. Another product is one more line:
 * `forCode('13', ({ payer, amount }, { services }) => …)`.
 */
export const rows: readonly DeskRow[] = [forCode('03', withdrawWithCode), withdrawToKnownAddress, withdrawKvq]

/** Payments to the services whose memo is this code, or begins with it and "|". */
function forCode(code: string, row: DeskRow): DeskRow {
  return (payment, recipients) =>
    payment.payee === serviceAccount && payment.memo.split('|')[0] === code && row(payment, recipients)
}

import { inWholeUnits } from '../chain/lookups.ts'
import { serviceAccount } from '../chain/seed.ts'
import { withdrawKvq } from '../partner/withdraw.ts'
import { swap } from '../services/flash/swap.ts'
import { withdrawToKnownAddress, withdrawWithCode } from '../services/gateway/withdraw.ts'
import type { DeskRow } from './payment.ts'

/** The first row that accepts a payment gets it. */
export const rows: readonly DeskRow[] = [
  forCode('03', withdrawWithCode),
  forCode('11', depositInto('game')),
  forCode('12', swap),
  forCode('13', depositInto('fund')),
  forCode('14', depositInto('gameWallet')),
  forCode('15', depositInto('cards')),
  forCode('16', depositInto('flashWallet')),
  withdrawToKnownAddress,
  withdrawKvq,
]

/** Payments to the services whose memo is this code, or begins with it and "|". */
function forCode(code: string, row: DeskRow): DeskRow {
  return (payment, recipients) =>
    payment.payee === serviceAccount && payment.memo.split('|')[0] === code && row(payment, recipients)
}

function depositInto(product: 'game' | 'fund' | 'gameWallet' | 'flashWallet' | 'cards'): DeskRow {
  return ({ payer, amount }, { chain, services }) => {
    const { symbol, whole } = inWholeUnits(chain.objects, amount)
    services.office[product].deposit(payer, symbol, whole)
    return true
  }
}

import { memoSeedOf } from '../chain/actAs.ts'
import type { Transfer } from '../chain/defineOperation.ts'
import { serviceAccount } from '../chain/seed.ts'
import { coins } from '../partner/coins.ts'
import { openEnvelope } from '../services/envelope.ts'
import type { Payment, Payout, Recipients } from './payment.ts'
import { rows } from './rows.ts'

export interface Unassigned extends Payment {
  readonly reason: string
}

const payees = new Set([serviceAccount, ...coins.map(({ intermediateAccount }) => intermediateAccount)])

/** Passes each payment to the service accounts to the product or gateway that its memo names. */
export class Desk {
  /** Payments that no row accepted, oldest first. */
  readonly unassigned: Unassigned[] = []
  readonly #recipients: Recipients

  constructor(recipients: Recipients) {
    this.#recipients = recipients
    recipients.chain.onTransfer(transfer => this.#receive(transfer))
  }

  /** Payments to addresses outside the chain, oldest first. */
  get payouts(): readonly Payout[] {
    const { services, partner } = this.#recipients
    return [...services.office.payouts, ...services.office.productPayouts, ...partner.exchange.payouts].sort(
      (a, b) => a.time - b.time,
    )
  }

  #receive(transfer: Transfer): void {
    const [payer, payee] = [transfer.from, transfer.to].map(id => this.#recipients.chain.objects.need('1.2', id).name)
    if (!payer || !payee || !payees.has(payee)) return
    let payment: Payment = { payer, payee, amount: transfer.amount, memo: '' }
    try {
      payment = { ...payment, memo: memoOf(transfer, payee) }
      if (!rows.some(row => row(payment, this.#recipients))) throw new Error('no row accepts this memo')
    } catch (error) {
      this.unassigned.push({ ...payment, reason: error instanceof Error ? error.message : String(error) })
    }
  }
}

function memoOf({ memo }: Transfer, payee: string): string {
  return memo ? openEnvelope(memo.message, memo.from, String(memo.nonce), memoSeedOf(payee)) : ''
}

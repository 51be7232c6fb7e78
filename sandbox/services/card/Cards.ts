import type Big from 'big.js'
import { hash } from '../../chain/signatures.ts'
import type { Text } from '../../language.ts'
import type { Surroundings } from '../../peers.ts'
import { type PastMovement, Wallet } from '../products/Wallet.ts'

export const ztk = 'ZORB.ZTK'

interface Card {
  /** "": has not applied, "01" and "06": applied, "02": accepted. */
  readonly application: string
  /** Review of an accepted holder's documents. "01": under review, "03": approved, "04": refused. */
  readonly holder: string
  /** "": is being made, "02": waits for its activation, "03": is being activated, "04": active. */
  readonly card: string
  /** Security answers by the id of their question. */
  readonly answers: Readonly<Record<string, string>>
}

interface Transaction {
  readonly description: Text
  /** What the card paid in another currency. */
  readonly currency?: string
  readonly rate?: number
}

/** The answer to the security question of harbor-7. */
export const seedAnswer = 'Linden'

const none: Card = { application: '', holder: '01', card: '', answers: {} }
const approved: Card = { ...none, application: '02', holder: '03' }

const seed: Readonly<Record<string, Card>> = {
  'harbor-7': { ...approved, card: '04', answers: { 2: seedAnswer } },
  'pebble-3': { ...approved, card: '02' },
}

const topUp: Transaction = {
  description: {
    zh: '充值',
    en: 'Deposit',
    hant: '充值',
    jp: '入金',
    ko: '입금',
    id: 'Deposit',
    vn: 'Nạp tiền',
  },
}
const purchase: Transaction = {
  description: {
    zh: '消费',
    en: 'Purchase',
    hant: '消費',
    jp: 'お買い物',
    ko: '결제',
    id: 'Pembelian',
    vn: 'Thanh toán',
  },
  currency: 'USD',
  rate: 0.2143,
}
const cash: Transaction = {
  ...purchase,
  description: {
    zh: 'ATM 取款',
    en: 'Cash withdrawal',
    hant: 'ATM 提款',
    jp: 'ATM 引き出し',
    ko: 'ATM 출금',
    id: 'Tarik tunai',
    vn: 'Rút tiền mặt',
  },
}

const past: readonly PastMovement<Transaction>[] = [
  [-58.26, ztk, purchase],
  [-412.5, ztk, purchase],
  [1_000, ztk, topUp],
  [-93.33, ztk, cash],
  [-17.04, ztk, purchase],
]

/** Debit cards and the applications for them. */
export class Cards {
  readonly wallet: Wallet<Transaction>
  readonly #cards = new Map(Object.entries(seed))

  constructor(clock: Surroundings['clock']) {
    this.wallet = new Wallet(clock, { 'harbor-7': { [ztk]: 3_842.16 } }, past)
  }

  of(account: string): Card {
    return this.#cards.get(account) ?? none
  }

  change(account: string, changes: Partial<Card>): void {
    this.#cards.set(account, { ...this.of(account), ...changes })
  }

  deposit(account: string, symbol: string, amount: Big): void {
    if (symbol !== ztk) throw new Error(`cards take no ${symbol}`)
    if (this.of(account).card !== '04') throw new Error(`${account} has no active card`)
    this.wallet.move(account, ztk, amount, topUp)
  }
}

/** The number that is printed on the account's card: "6222 0219 8804 1736". */
export function cardNumber(account: string): string {
  const digits = [...hash('sha256', `card of ${account}`).subarray(0, 12)].map(byte => byte % 10).join('')
  return `6222${digits}`.replace(/(?<=\d)(?=(\d{4})+$)/g, ' ')
}

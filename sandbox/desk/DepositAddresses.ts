import { addressOf } from './addresses.ts'

/** Addresses outside the chain that accounts can pay into. */
export class DepositAddresses {
  readonly #credits = new Map<string, (amount: number) => void>()

  /** Returns the same address for the same coin and owner. `credit` is called for each payment that arrives there. */
  open(coin: string, owner: string, credit: (amount: number) => void): string {
    const address = addressOf(coin, owner)
    this.#credits.set(address, credit)
    return address
  }

  payIn(address: string, amount: number): void {
    const credit = this.#credits.get(address)
    if (!credit) throw new Error(`"${address}" belongs to no account`)
    credit(amount)
  }
}

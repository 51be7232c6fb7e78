import { randomInt } from 'node:crypto'
import { actAs, memoSeedOf } from '../chain/actAs.ts'
import type { Chain } from '../chain/Chain.ts'
import { accountBy } from '../chain/lookups.ts'
import type { Units } from '../chain/seed.ts'
import { amountOf, seedAccount } from '../chain/seedAmounts.ts'
import { keyOfSeed } from '../chain/signatures.ts'
import { sealEnvelope } from '../services/envelope.ts'

interface NewPayment {
  /** An account of the start. */
  readonly from: string
  readonly to: string
  readonly amount: Units
  readonly memo?: string
}

/** Sends a transfer. `from: serviceAccount` pays out to a user; the money arrives with the next block. */
export function pay(chain: Chain, { from, to, amount, memo }: NewPayment): void {
  const payee = accountBy(chain.objects, to)
  if (!payee) throw new Error(`there is no account ${to}`)
  const seed = memoSeedOf(from)
  const nonce = String(randomInt(2 ** 47))
  const key = payee.options.memo_key
  actAs(chain, from, 'transfer', {
    from: seedAccount(from),
    to: payee.id,
    amount: amountOf(amount),
    ...(memo !== undefined && {
      memo: { from: keyOfSeed(seed), to: key, nonce, message: sealEnvelope(memo, key, nonce, seed) },
    }),
  })
}

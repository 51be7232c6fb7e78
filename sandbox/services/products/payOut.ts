import Big from 'big.js'
import { serviceAccount } from '../../chain/seed.ts'
import { seedAsset } from '../../chain/seedAmounts.ts'
import { pay } from '../../desk/pay.ts'
import type { Call, Office } from '../endpoint.ts'
import { coinOf } from '../gateway/tradePairs.ts'
import { Refusal } from '../Refusal.ts'
import { readAmount } from './readAmount.ts'
import { belowMinimum, noAmount } from './texts.ts'
import type { Wallet } from './Wallet.ts'

/** Pays an amount from a product to the sender's account on the chain. Decimals that the chain's asset lacks are cut. */
export function payToChain<Kind>(
  { account }: Call,
  { chain }: Office,
  { wallet, symbol, value, kind }: { wallet: Wallet<Kind>; symbol: string; value: unknown; kind: Kind },
): void {
  const amount = readAmount(value).round(seedAsset(symbol).precision, Big.roundDown)
  if (amount.eq(0)) throw new Refusal(noAmount)
  wallet.move(account, symbol, amount.neg(), kind)
  pay(chain, { from: serviceAccount, to: account, amount: [amount.toNumber(), symbol] })
}

interface Limits {
  readonly minimum: number
  /** The share that the service keeps. */
  readonly fee: number
}

/** Pays an amount from a product to the `address` of the request, outside the chain. */
export function payToAddress<Kind>(
  { account, fields }: Call,
  { clock, productPayouts }: Office,
  {
    wallet,
    symbol,
    limits,
    kind,
  }: { wallet: Wallet<Kind>; symbol: string; limits: Limits; kind: (address: string) => Kind },
): void {
  const [amount, address] = [readAmount(fields.value('amount')), fields.text('address')]
  const coin = coinOf(symbol)
  if (amount.lt(limits.minimum)) throw new Refusal(belowMinimum(`${limits.minimum} ${coin}`))
  wallet.move(account, symbol, amount.neg(), kind(address))
  const received = amount.minus(amount.times(limits.fee)).toFixed()
  productPayouts.push({ account, coin, address, amount: amount.toFixed(), received, time: clock.now() })
}

import type { IncludedTransaction, WireOperation, WireTransaction } from '@chainlib/chain/ChainNode'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { chainTime, msOfTime } from './amounts.ts'
import { unsigned } from './broadcast.ts'
import type { Chain } from './Chain.ts'
import { encode } from './encode.ts'
import { requiredFee } from './fees.ts'
import { readOperation } from './operations.ts'
import { accounts, chainId, fees } from './seed.ts'
import { hash } from './signatures.ts'

/** Broadcasts an operation of a seed account, with its fee and signatures. */
export function actAs(
  chain: Chain,
  name: string,
  operation: string,
  fields: Readonly<Record<string, unknown>>,
  included?: (notice: IncludedTransaction) => void,
): void {
  const passwords = passwordsOf(name)
  const id = Object.keys(fees).indexOf(operation)
  const withoutFee = { fee: { amount: 0, asset_id: '1.3.0' }, extensions: [], ...fields }
  const [fee] = [requiredFee(chain.objects, readOperation([id, withoutFee]), '1.3.0')].flat()
  const seeds = passwords.map(password => `${name}active${password}`)
  chain.broadcast(signTransaction(chain, [[id, { ...withoutFee, fee }]], seeds), included)
}

export function passwordsOf(name: string): readonly string[] {
  const { passwords = [] } = accounts.find(account => account.name === name) ?? {}
  if (passwords.length === 0) throw new Error(`${name} is no seed account with keys.`)
  return passwords
}

/** Returns the seed of the account's private memo key. */
export function memoSeedOf(name: string): string {
  return accounts.find(account => account.name === name)?.memoSeed ?? `${name}active${passwordsOf(name)[0]}`
}

/** Signs with the private keys that are the digests of `seeds`. */
export function signTransaction(
  { objects, pendingCount }: Pick<Chain, 'objects' | 'pendingCount'>,
  operations: readonly WireOperation[],
  seeds: readonly string[],
): WireTransaction {
  const { head_block_number, head_block_id, time } = objects.need('2.1', '2.1.0')
  const transaction = {
    ref_block_num: head_block_number % 65_536,
    ref_block_prefix: Buffer.from(head_block_id, 'hex').readUInt32LE(4),
    // Equal operations in one block need different transactions.
    expiration: chainTime(msOfTime(time) + 30_000 + 1_000 * pendingCount),
    operations,
    extensions: [],
  }
  const digest = hash('sha256', Buffer.from(chainId, 'hex'), encode(unsigned, transaction))
  return { ...transaction, signatures: seeds.map(seed => sign(seed, digest)) }
}

/** Repeats with other random data until the signature is canonical: both numbers take exactly 32 bytes with their sign bit. */
function sign(seed: string, digest: Uint8Array): string {
  for (let attempt = 0; ; attempt += 1) {
    const extraEntropy = hash('sha256', String(attempt))
    const signed = secp256k1.sign(digest, hash('sha256', seed), { prehash: false, format: 'recovered', extraEntropy })
    const [recovery = 0, ...numbers] = signed
    const text = Buffer.from([31 + recovery, ...numbers]).toString('hex')
    if ([2, 66].every(start => /^(00[89a-f]|0[1-9a-f]|[1-7])/.test(text.slice(start)))) return text
  }
}

import type { Answer, Authority, ChainAccount } from '@chainlib/chain/objects'

/** How far the user controls an account. */
export type AuthorityLevel = 'full' | 'partial' | 'none'

type Authorities = Pick<ChainAccount, 'owner' | 'active'>

/** Looks up the user's keys, and the accounts that an authority names. */
export interface Reach {
  hasKey(publicKey: string): boolean
  hasAddress(address: string): boolean
  getAccount(id: string): Answer<Authorities>
}

/** Depth at which only the keys of a named account count. Accounts may name each other. */
const DEEPEST = 3

type Weights = readonly (readonly [name: string, weight: number])[]

/** Returns how far the entries that the user holds reach the threshold. A threshold of 0 needs none. */
export function authorityWeight(entries: Weights, threshold: number, holds: (name: string) => boolean): AuthorityLevel {
  let available = 0
  for (const [name, weight] of entries) {
    if (available >= threshold) break
    if (holds(name)) available += weight
  }
  if (available >= threshold) return 'full'
  return available > 0 ? 'partial' : 'none'
}

/** Returns undefined while an account that the result depends on is still loading. */
export function accountAuthority(account: Answer<Authorities>, reach: Reach, depth = 1): AuthorityLevel | undefined {
  if (!account) return undefined
  const { owner, active } = account
  const byKeys = [
    ...[owner, active].map(({ key_auths, weight_threshold }) =>
      authorityWeight(key_auths, weight_threshold, reach.hasKey),
    ),
    ...[owner, active].map(({ address_auths, weight_threshold }) =>
      address_auths.length > 0 ? authorityWeight(address_auths, weight_threshold, reach.hasAddress) : 'none',
    ),
  ]
  if (byKeys.includes('full')) return 'full'

  const levels = new Set<AuthorityLevel>(byKeys)
  if (depth < DEEPEST) {
    for (const authority of [owner, active]) {
      const level = byNamedAccounts(authority, reach, depth + 1)
      if (level === undefined || level === 'full') return level
      levels.add(level)
    }
  }
  return levels.has('partial') ? 'partial' : 'none'
}

/** Returns the level that the user has through other accounts. Their weights are ignored. */
function byNamedAccounts({ account_auths }: Authority, reach: Reach, depth: number): AuthorityLevel | undefined {
  const [first, ...others] = new Set(account_auths.map(([id]) => accountAuthority(reach.getAccount(id), reach, depth)))
  if (account_auths.length === 0) return 'none'
  if (others.length === 0) return first
  return [first, ...others].some(level => level === 'full' || level === 'partial') ? 'partial' : undefined
}

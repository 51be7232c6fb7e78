import type { Authority } from '@chainlib/chain/objects'
import type { Operation } from './defineOperation.ts'
import type { Objects } from './Objects.ts'
import { addressesOf } from './signatures.ts'

/** How many accounts may sign in place of each other. */
const maxDepth = 2

type Actor = Pick<Operation, 'actor' | 'byOwner'>

/** Returns the authorities of which one must be met. An owner can do whatever the active keys can. */
function authoritiesOf(objects: Objects, { actor, byOwner }: Actor): readonly Authority[] {
  const account = objects.get('1.2', actor)
  if (!account) return []
  return byOwner ? [account.owner] : [account.active, account.owner]
}

/** Whether these keys together meet an authority of the actor. */
export function isAllowed(objects: Objects, actor: Actor, keys: readonly string[]): boolean {
  const addresses = new Set(keys.flatMap(addressesOf))
  const meets = (authority: Authority, depth: number): boolean => {
    const weights = [
      ...authority.key_auths.filter(([key]) => keys.includes(key)),
      ...authority.address_auths.filter(([address]) => addresses.has(address)),
      ...authority.account_auths.filter(([name]) => {
        const named = depth < maxDepth ? objects.get('1.2', name) : undefined
        return named && meets(named.active, depth + 1)
      }),
    ]
    return weights.reduce((sum, [, weight]) => sum + weight, 0) >= authority.weight_threshold
  }
  return authoritiesOf(objects, actor).some(authority => meets(authority, 0))
}

/** All keys and addresses that count towards the authorities. */
export function possibleSigners(objects: Objects, actors: readonly Actor[]) {
  const keys = new Set<string>()
  const addresses = new Set<string>()
  const collect = (authority: Authority, depth: number) => {
    for (const [key] of authority.key_auths) keys.add(key)
    for (const [address] of authority.address_auths) addresses.add(address)
    if (depth === maxDepth) return
    for (const [name] of authority.account_auths) collect(objects.need('1.2', name).active, depth + 1)
  }
  for (const actor of actors) {
    objects.need('1.2', actor.actor)
    for (const authority of authoritiesOf(objects, actor)) collect(authority, 0)
  }
  return { keys: [...keys], addresses: [...addresses] }
}

/** Returns no more of the `offered` keys than are needed. If they are not enough, returns all that count. */
export function neededKeys(objects: Objects, actors: readonly Actor[], offered: readonly string[]): string[] {
  const { keys, addresses } = possibleSigners(objects, actors)
  const isUseful = (key: string) =>
    keys.includes(key) || (addresses.length > 0 && addressesOf(key).some(address => addresses.includes(address)))
  let needed = [...new Set(offered)].filter(isUseful)
  const areEnough = (keys: readonly string[]) => actors.every(actor => isAllowed(objects, actor, keys))
  if (!areEnough(needed)) return needed
  for (const key of needed) {
    const fewer = needed.filter(other => other !== key)
    if (areEnough(fewer)) needed = fewer
  }
  return needed
}

/** Throws if an authority names missing accounts or cannot be met. */
export function checkAuthority(objects: Objects, authority: Authority): void {
  const { weight_threshold, account_auths, key_auths, address_auths } = authority
  for (const [account] of account_auths) objects.need('1.2', account)
  const weight = [...account_auths, ...key_auths, ...address_auths].reduce((sum, [, weight]) => sum + weight, 0)
  if (weight_threshold === 0 || weight < weight_threshold)
    throw new Error('the keys and accounts cannot meet this authority')
}

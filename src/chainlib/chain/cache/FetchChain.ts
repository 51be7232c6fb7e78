import { ConnectionError } from '../ChainNode'
import type { Answer, ChainAccount, ChainAsset, ChainObject, ObjectOf } from '../objects'
import { ChainStore } from './ChainStore'

const DEFAULT_TIMEOUT_MS = 3000
/** If the timer of a timeout is this late, the phone has slept. */
const SLEPT_MS = 1000

/** The result type of each getter. */
interface Found<Id extends string> {
  getObject: ObjectOf<Id>
  fetchObject: ObjectOf<Id>
  getAccount: ChainAccount
  fetchFullAccount: ChainAccount
  getAccountName: string
  getAsset: ChainAsset
  getAccountRefsOfKey: ReadonlySet<string>
  getAccountRefsOfAccount: ReadonlySet<string>
  getBalanceObjects: ReadonlySet<string>
  getWitnessById: ChainObject
  getCommitteeMemberById: ChainObject
  getObjectByVoteID: ChainObject
}
type GetterName = keyof Found<string>

/** `follow`: whether to subscribe to changes of the object. */
const getters: Readonly<Record<GetterName, (id: string, follow: boolean | undefined) => unknown>> = {
  getObject: (id, follow) => ChainStore.getObject(id, false, follow),
  fetchObject: id => ChainStore.fetchObject(id),
  getAccount: (id, follow) => ChainStore.getAccount(id, follow),
  fetchFullAccount: id => ChainStore.fetchFullAccount(id),
  getAccountName: id => ChainStore.getAccountName(id),
  getAsset: id => ChainStore.getAsset(id),
  getAccountRefsOfKey: id => ChainStore.getAccountRefsOfKey(id),
  getAccountRefsOfAccount: id => ChainStore.getAccountRefsOfAccount(id),
  getBalanceObjects: id => ChainStore.getBalanceObjects(id),
  getWitnessById: id => ChainStore.getWitnessById(id),
  getCommitteeMemberById: id => ChainStore.getCommitteeMemberById(id),
  getObjectByVoteID: id => ChainStore.getObjectByVoteID(id),
}

type FollowById = Readonly<Record<string, boolean>>

/**
 * Calls a getter of `ChainStore` until the object is known, or those of all ids in a list. The result for an object
 * that does not exist is null. A timeout of 0 means none.
 */
export function FetchChain<Name extends GetterName, Id extends string>(
  methodName: Name,
  objectIds: Id,
  timeout?: number,
  subMap?: FollowById,
): Promise<Found<Id>[Name] | null>
export function FetchChain<Name extends GetterName, Id extends string>(
  methodName: Name,
  objectIds: readonly Id[],
  timeout?: number,
  subMap?: FollowById,
): Promise<readonly (Found<Id>[Name] | null)[]>
export function FetchChain(
  methodName: string,
  objectIds: string | readonly string[],
  timeout = DEFAULT_TIMEOUT_MS,
  subMap: FollowById = {},
): Promise<unknown> {
  if (typeof objectIds !== 'string') return answers(methodName, objectIds, timeout, subMap)
  return answers(methodName, [objectIds], timeout, subMap).then(([answer]) => answer)
}

/** `FetchChain` for a getter function, such as `ChainStore.getAccount`. */
export function FetchChainObjects<T>(
  method: (id: string) => Answer<T>,
  object_ids: readonly string[],
  timeout: number,
  subMap: FollowById,
): Promise<readonly (T | null)[]>
export function FetchChainObjects(
  method: { readonly name: string },
  object_ids: readonly string[],
  timeout: number,
  subMap: FollowById,
): Promise<unknown> {
  return answers(method.name, object_ids, timeout, subMap)
}

function answers(
  name: string,
  ids: readonly string[],
  timeout: number,
  subMap: FollowById,
): Promise<readonly unknown[]> {
  if (!isGetter(name)) throw new Error(`ChainStore does not have method ${name}`)
  const read = () => {
    const found = ids.map(id => getters[name](id, Object.hasOwn(subMap, id) ? subMap[id] : undefined))
    return found.includes(undefined) ? undefined : found
  }
  return whenKnown(
    read,
    timeout,
    `${name} request timed out after ${timeout}ms with object ids: ${JSON.stringify(ids)}`,
  )
}

/**
 * Reads the cache until `read` returns something else than undefined. A timeout of 0 means none. It starts again after the phone has
 * slept, and while the browser delays the timers of a hidden page.
 */
export function whenKnown<T>(
  read: () => T | undefined,
  timeout = DEFAULT_TIMEOUT_MS,
  timeoutMessage = `The chain cache was not filled within ${timeout}ms`,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const first = read()
    if (first !== undefined) {
      resolve(first)
      return
    }

    let timer: ReturnType<typeof setTimeout> | undefined
    const unsubscribe = ChainStore.subscribe(() => {
      try {
        const found = read()
        if (found === undefined) return
        resolve(found)
      } catch (error) {
        reject(error)
      }
      clearTimeout(timer)
      unsubscribe()
    })
    const startTimer = () => {
      const due = Date.now() + timeout
      timer = setTimeout(() => {
        // The connection may have been lost meanwhile.
        if (Date.now() > due + SLEPT_MS) return startTimer()
        unsubscribe()
        reject(new ConnectionError(timeoutMessage))
      }, timeout)
    }
    if (timeout !== 0) startTimer()
  })
}

function isGetter(name: string): name is GetterName {
  return Object.hasOwn(getters, name)
}

import { ChainValidation } from '@chainlib/chain/ChainValidation'
import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAccount, ChainAsset, ChainObject, ObjectOf } from '@chainlib/chain/objects'
import { useState, useSyncExternalStore } from 'react'
import { keepAnswer, keepAnswers } from './answers'

/** Reads the chain cache. The component renders again when `read` returns something else. */
export function useChain<Result>(read: () => Result): Result {
  return useSyncExternalStore(subscribe, read)
}

function subscribe(onChange: () => void): () => void {
  return ChainStore.subscribe(onChange)
}

/**
 * Returns what `read` finds in the chain cache for a question: undefined for an undefined question, null for an empty
 * one.
 */
export function useAnswer<T>(question: Answer<string>, read: (question: string) => Answer<T>): Answer<T> {
  const [keep] = useState(() => keepAnswer<T>())
  return useChain(() => {
    if (!question) return question === undefined ? undefined : null
    return keep(question, read(question))
  })
}

/**
 * Returns one answer for each question, in a list that keeps its identity while no answer changes. `read` must never
 * change.
 */
export function useAnswers<T>(
  questions: readonly string[],
  read: (question: string) => Answer<T>,
): readonly Answer<T>[] {
  const [readAll] = useState(() => keepAnswers(read))
  return useChain(() => readAll(questions))
}

/** Returns the object of an id, and null for a text that is no id. */
export function useChainObject<Id extends string>(id: Answer<Id>): Answer<ObjectOf<Id>>
export function useChainObject(id: Answer<string>): Answer<ChainObject> {
  return useAnswer(id, readObject)
}

/** Returns one object for each id, in a list as `useAnswers` returns it. */
export function useChainObjects(ids: readonly string[]): readonly Answer<ChainObject>[] {
  return useAnswers(ids, readObject)
}

/** Returns an account by "alice", "1.2.17" or "#17". */
export function useAccount(account: Answer<string>): Answer<ChainAccount> {
  return useAnswer(account, readAccount)
}

/** Returns an asset by "1.3.0" or "BTS". */
export function useAsset(idOrSymbol: Answer<string>): Answer<ChainAsset> {
  return useAnswer(idOrSymbol, readAsset)
}

/** Accounts come with their balances and orders, assets with their price feed. */
function readObject(id: string): Answer<ChainObject> {
  if (!ChainValidation.is_object_id(id)) return null
  return id.startsWith('1.3.') ? ChainStore.getAsset(id) : ChainStore.getObject(id)
}

function readAccount(account: string): Answer<ChainAccount> {
  return ChainStore.getAccount(account.replace(/^#(?=[1-9])/, '1.2.'))
}

function readAsset(idOrSymbol: string): Answer<ChainAsset> {
  return ChainStore.getAsset(idOrSymbol)
}

import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useAccount } from '@domain/live/useChainObject'
import { findAccount } from '@domain/transactions/findOnChain'
import { useState } from 'react'
import { accountIn } from './accountIn'

/** A typed text, such as "bob" or "#17", and the account that it names. */
export interface NamedAccount {
  readonly text: string
  setText(text: string): void
  readonly account: Answer<ChainAccount>
  /** Resolves to the account, also while the chain is looking it up. Throws a `UserError` if there is none. */
  find(): Promise<ChainAccount>
}

export function useNamedAccount(initial = ''): NamedAccount {
  const [text, setText] = useState(() => accountIn(initial))
  return {
    text,
    setText: typed => setText(accountIn(typed)),
    account: useAccount(text),
    find: () => findAccount(text.replace(/^#/, '1.2.')),
  }
}

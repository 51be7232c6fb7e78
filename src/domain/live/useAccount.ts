import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAccount } from '@chainlib/chain/objects'
import { useAnswer } from './useAnswer'

/** "alice", "1.2.17" or "#17". */
export function useAccount(account: Answer<string>): Answer<ChainAccount> {
  return useAnswer(account, readAccount)
}

function readAccount(account: string): Answer<ChainAccount> {
  return ChainStore.getAccount(account.replace(/^#(?=[1-9])/, '1.2.'))
}

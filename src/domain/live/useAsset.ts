import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { Answer, ChainAsset } from '@chainlib/chain/objects'
import { useAnswer } from './useAnswer'

/** "1.3.0" or "BTS". */
export function useAsset(idOrSymbol: Answer<string>): Answer<ChainAsset> {
  return useAnswer(idOrSymbol, readAsset)
}

function readAsset(idOrSymbol: string): Answer<ChainAsset> {
  return ChainStore.getAsset(idOrSymbol)
}

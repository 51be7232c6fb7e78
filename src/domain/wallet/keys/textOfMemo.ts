import type { DecodedMemo } from './decodeMemo'

/** Undefined where it cannot be read now. */
export function textOfMemo(memo: DecodedMemo): string | undefined {
  return typeof memo === 'object' && 'text' in memo ? memo.text : undefined
}

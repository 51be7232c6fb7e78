import type { DecodedMemo } from './decodeMemo'

/** Returns the text of a memo. Undefined if it cannot be read now. */
export function textOfMemo(memo: DecodedMemo): string | undefined {
  return typeof memo === 'object' && 'text' in memo ? memo.text : undefined
}

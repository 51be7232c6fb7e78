import type { MemoData } from '@chainlib/chain/objects'
import type { UnlockNeed } from './keyring'

/**
 * `locked`: what to ask `requestUnlock` for to read it. `foreign`: between other people, draw nothing.
 * `unreadable`: draw "**".
 */
export type DecodedMemo = { readonly text: string } | { readonly locked: UnlockNeed } | 'foreign' | 'unreadable'

export function decodeMemo(_memo: MemoData): DecodedMemo {
  throw new Error('decodeMemo')
}

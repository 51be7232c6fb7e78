import { useState } from 'react'
import type { AmountEntry } from './useAmount'

/**
 * Returns what the button for the whole balance does. It fills in `all`, the balance of `asset` in whole units. While that is not
 * known, it does so as soon as it is, unless the user has typed something or chosen another asset by then.
 */
export function useFillAll(
  { text, setText }: Pick<AmountEntry, 'text' | 'setText'>,
  all: string | undefined,
  asset: string | undefined,
): () => void {
  const [tap, setTap] = useState<{ text: string; asset: string | undefined }>()
  if (tap && all !== undefined) {
    setTap(undefined)
    if (text === tap.text && asset === tap.asset) setText(all)
  }
  return () => (all === undefined ? setTap({ text, asset }) : setText(all))
}

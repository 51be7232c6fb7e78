import { useState } from 'react'
import type { AmountEntry } from './useAmount'

/**
 * Returns what the button for the whole balance does. It fills in `all`, in whole units. While that is not known, it does so as
 * soon as it is, unless the user has typed something else by then.
 */
export function useFillAll({ text, setText }: Pick<AmountEntry, 'text' | 'setText'>, all: string | undefined) {
  const [tappedAt, setTappedAt] = useState<string>()
  if (tappedAt !== undefined && all !== undefined) {
    setTappedAt(undefined)
    if (text === tappedAt) setText(all)
  }
  return () => (all === undefined ? setTappedAt(text) : setText(all))
}

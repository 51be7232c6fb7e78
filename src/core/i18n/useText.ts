import { useStore } from '../useStore'
import { IntlStore } from './IntlStore'
import type { text } from './text'

/** `text`, drawn again when the language changes. */
export function useText(): typeof text {
  return useStore(IntlStore, state => state.text)
}

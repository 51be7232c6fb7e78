import type { KeyboardEvent } from 'react'

/** Keeps a key that is held down from sending a form again, or from answering the dialog that the first press has opened. */
export function ignoreHeldKey(event: KeyboardEvent): void {
  const isTyped =
    event.target instanceof HTMLTextAreaElement || (event.key === ' ' && event.target instanceof HTMLInputElement)
  if (event.repeat && ['Enter', 'Escape', ' '].includes(event.key) && !isTyped) event.preventDefault()
}

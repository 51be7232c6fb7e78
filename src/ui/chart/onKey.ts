/** Calls back at each press of this key, except in fields and dialogs, which have their own use for it. */
export function onKey(key: string, callback: () => void): () => void {
  const listener = (event: KeyboardEvent) => {
    const isTaken = event.target instanceof Element && event.target.closest('input, textarea, dialog')
    if (event.key === key && !isTaken) callback()
  }
  document.addEventListener('keydown', listener)
  return () => document.removeEventListener('keydown', listener)
}

/** Copies a text, and returns whether that succeeded. Browsers allow it only during a tap. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copySelection(text)
  }
}

/** Fallback for web views that lack the clipboard API or forbid its use. */
function copySelection(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  // Invisible. Phones zoom in on fields with a smaller font.
  field.style.cssText = 'position: fixed; opacity: 0; font-size: 16px'
  const focused = document.activeElement
  // Nothing outside the topmost modal dialog can be selected.
  const place = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document.body
  place.append(field)
  field.select()
  try {
    return document.execCommand('copy')
  } catch {
    return false
  } finally {
    field.remove()
    if (focused instanceof HTMLElement) focused.focus()
  }
}

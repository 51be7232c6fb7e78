// Not an iPad, whose keypad has both a point and a comma.
const isIPhone = globalThis.navigator?.userAgent.includes('(iPhone')

/**
 * The keypad for an amount. Amounts have a point, and the keypad of a phone that writes "1,5" has none. An iPhone's has a point or
 * a comma, by its region, which a page cannot read: there both enter a point.
 */
export const amountKeys = isIPhone || (1.5).toLocaleString().includes('.') ? 'decimal' : 'text'

if (isIPhone) document.addEventListener('beforeinput', enterPoint)

/** Enters a point for a typed comma. Pasted commas stay: they group thousands. */
function enterPoint(event: InputEvent): void {
  const { target: field, inputType, data } = event
  if (inputType !== 'insertText' || data !== ',') return
  if (!(field instanceof HTMLInputElement) || field.inputMode !== amountKeys) return
  // Unlike a value that is set, this can be undone.
  if (document.execCommand('insertText', false, '.')) event.preventDefault()
}

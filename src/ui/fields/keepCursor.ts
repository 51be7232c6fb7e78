/**
 * Keeps the place of the cursor if the form changes what was typed, such as a blank that it removes. React would leave the cursor
 * at the end of the text. Leaves a cursor that the form has placed. To be called in the event, after the form has the text.
 */
export function keepCursor(field: HTMLInputElement | HTMLTextAreaElement): void {
  const { value: typed, selectionEnd } = field
  // Fields without a cursor, such as dates.
  if (selectionEnd === null) return
  const rest = typed.slice(selectionEnd)
  queueMicrotask(() => {
    const { value } = field
    const isPlaced = field.selectionEnd !== value.length
    if (value === typed || isPlaced || !value.endsWith(rest)) return
    const place = value.length - rest.length
    field.setSelectionRange(place, place)
  })
}

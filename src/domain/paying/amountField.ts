import { formatCommaAmount } from '@domain/money/amountText'
import { readAmount } from '@domain/money/readAmount'

/** Thousands are grouped while the text is an amount. Everything else shows as it was typed. */
export function shownAmount(amount: string): string {
  return readAmount(amount) === undefined ? amount : formatCommaAmount(amount)
}

/** A text that nothing can be sent with. Neither an empty field is one, nor a point that digits will follow. */
export function isNoAmount(typed: string): boolean {
  return !['', '.'].includes(typed) && readAmount(typed) === undefined
}

/**
 * What the user means by an edit of the shown text. The commas that the field has set go; one that the user typed stays,
 * because "1,5" is no amount.
 */
export function editedAmount(shown: string, edited: string, inserted: string): string {
  const isGrouped = readAmount(shown) !== undefined
  return isGrouped && !inserted.includes(',') ? edited.replaceAll(',', '') : edited
}

/** Where the cursor belongs when commas have moved: directly behind its digit, with `rest` still to come. */
export function cursorBefore(rest: string, shown: string): number {
  let cursor = shown.length
  while (cursor > 0 && countDigits(shown.slice(cursor - 1)) <= countDigits(rest)) cursor--
  return cursor
}

/** With the point. */
function countDigits(text: string): number {
  return text.replaceAll(',', '').length
}

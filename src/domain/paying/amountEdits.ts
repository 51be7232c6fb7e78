import { formatCommaAmount } from '@domain/money/amountText'
import { parseAmount } from '@domain/money/parseAmount'

/**
 * Returns an amount with its thousands grouped, and any other text unchanged. So are the digits that "1,000" leaves when its
 * first one is replaced: "000" must not become "0" before the next key.
 */
export function shownAmount(amount: string): string {
  return /^0\d/.test(amount) || parseAmount(amount) === undefined ? amount : formatCommaAmount(amount)
}

/** Whether the text is not an amount. False for "" and ".", which the user may go on with. */
export function isNoAmount(typed: string): boolean {
  return !['', '.'].includes(typed) && parseAmount(typed) === undefined
}

/**
 * Returns the amount after an edit of the shown text, without the commas that group it. A comma that the user typed stays,
 * because "1,5" is not an amount. `shown` has none after a slip such as "12345..", but the field still has those from before
 * while an input method composes.
 */
export function editedAmount(shown: string, edited: string, inserted: string): string {
  const isTypedComma = shown.includes(',') && parseAmount(shown) === undefined
  return !isTypedComma && !inserted.includes(',') ? edited.replaceAll(',', '') : edited
}

/**
 * Returns the text and the cursor after an edit of the shown text. A key that has deleted only a comma, which comes back, deletes
 * the digit next to it.
 */
export function pastComma(shown: string, edited: string, cursor: number, isForward: boolean): [string, number] {
  const isComma = `${edited.slice(0, cursor)},${edited.slice(cursor)}` === shown
  if (!isComma || parseAmount(shown) === undefined) return [edited, cursor]
  const digit = isForward ? cursor : cursor - 1
  return [edited.slice(0, digit) + edited.slice(digit + 1), digit]
}

/** Returns the position of the cursor after commas have moved. `rest` is the text behind the cursor. */
export function cursorBefore(rest: string, shown: string): number {
  let cursor = shown.length
  while (cursor > 0 && countDigits(shown.slice(cursor - 1)) <= countDigits(rest)) cursor--
  return cursor
}

/** Returns the number of digits, the point included. */
function countDigits(text: string): number {
  return text.replaceAll(',', '').length
}

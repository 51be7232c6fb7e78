import { type InputEvent, useLayoutEffect, useReducer, useRef } from 'react'
import { cursorBefore, editedAmount, shownAmount } from './amountField'

/** Returns the props of an input that groups the thousands of `amount`. The cursor stays behind its digit when commas move. */
export function useAmountEdits(amount: string, onAmount: (text: string) => void) {
  const shown = shownAmount(amount)
  const ref = useRef<HTMLInputElement>(null)
  const inserted = useRef('')
  const rest = useRef<string>(undefined)
  const [, redraw] = useReducer((count: number) => count + 1, 0)

  useLayoutEffect(() => {
    if (rest.current === undefined) return
    const cursor = cursorBefore(rest.current, shown)
    rest.current = undefined
    ref.current?.setSelectionRange(cursor, cursor)
  })

  return {
    ref,
    value: shown,
    /** Runs before `onValue`. */
    onInput({ nativeEvent, currentTarget }: InputEvent<HTMLInputElement>) {
      const isDeletion = nativeEvent.inputType?.startsWith('delete')
      inserted.current = nativeEvent.data ?? (isDeletion ? '' : currentTarget.value)
    },
    onValue(edited: string) {
      const text = editedAmount(shown, edited, inserted.current)
      const cursor = ref.current?.selectionStart ?? edited.length
      if (shownAmount(text) !== edited) rest.current = edited.slice(cursor)
      // Without a render the cursor would jump if the amount is the same as before.
      redraw()
      onAmount(text)
    },
  }
}

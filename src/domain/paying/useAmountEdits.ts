import { type CompositionEvent, type InputEvent, useLayoutEffect, useReducer, useRef, useState } from 'react'
import { cursorBefore, editedAmount, shownAmount } from './amountField'

/** Returns the props of an input that groups the thousands of `amount`. The cursor stays behind its digit when commas move. */
export function useAmountEdits(amount: string, onAmount: (text: string) => void) {
  const shown = shownAmount(amount)
  const ref = useRef<HTMLInputElement>(null)
  const inserted = useRef('')
  const rest = useRef<string>(undefined)
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  /** The text while an input method composes a part of it. A comma would end up in that part, which the next key sends again. */
  const [composed, setComposed] = useState<string>()

  useLayoutEffect(() => {
    if (rest.current === undefined) return
    const cursor = cursorBefore(rest.current, shown)
    rest.current = undefined
    ref.current?.setSelectionRange(cursor, cursor)
  })

  return {
    ref,
    value: composed ?? shown,
    onCompositionStart: () => setComposed(composed ?? shown),
    onCompositionEnd({ currentTarget: { value, selectionStart } }: CompositionEvent<HTMLInputElement>) {
      rest.current = value.slice(selectionStart ?? value.length)
      setComposed(undefined)
    },
    /** Runs before `onValue`. */
    onInput({ nativeEvent, currentTarget }: InputEvent<HTMLInputElement>) {
      const isDeletion = nativeEvent.inputType?.startsWith('delete')
      inserted.current = nativeEvent.data ?? (isDeletion ? '' : currentTarget.value)
    },
    onValue(edited: string) {
      const text = editedAmount(shown, edited, inserted.current)
      if (composed !== undefined) {
        setComposed(edited)
        onAmount(text)
        return
      }
      const cursor = ref.current?.selectionStart ?? edited.length
      if (shownAmount(text) !== edited) rest.current = edited.slice(cursor)
      // Without a render the cursor would jump if the amount is the same as before.
      redraw()
      onAmount(text)
    },
  }
}

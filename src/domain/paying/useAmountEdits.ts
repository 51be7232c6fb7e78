import { type CompositionEvent, type InputEvent, useLayoutEffect, useReducer, useRef, useState } from 'react'
import { cursorBefore, editedAmount, pastComma, shownAmount } from './amountField'

/** Returns the props of an input that groups the thousands of `amount`. The cursor stays behind its digit when commas move. */
export function useAmountEdits(amount: string, onAmount: (text: string) => void) {
  const shown = shownAmount(amount)
  const ref = useRef<HTMLInputElement>(null)
  const inserted = useRef('')
  const deletesForward = useRef(false)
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
      deletesForward.current = nativeEvent.inputType?.endsWith('Forward') ?? false
      inserted.current = nativeEvent.data ?? (isDeletion ? '' : currentTarget.value)
    },
    onValue(typed: string) {
      if (composed !== undefined) {
        setComposed(typed)
        onAmount(editedAmount(shown, typed, inserted.current))
        return
      }
      const place = ref.current?.selectionStart ?? typed.length
      const [edited, cursor] =
        inserted.current === '' ? pastComma(shown, typed, place, deletesForward.current) : [typed, place]
      const text = editedAmount(shown, edited, inserted.current)
      if (shownAmount(text) !== typed) rest.current = edited.slice(cursor)
      // Without a render the cursor would jump if the amount is the same as before.
      redraw()
      onAmount(text)
    },
  }
}

import { type CompositionEvent, type InputEvent, useLayoutEffect, useReducer, useRef } from 'react'
import { cursorBefore, editedAmount, pastComma, shownAmount } from './amountEdits'

/** Returns the props of an input that groups the thousands of `amount`. The cursor stays behind its digit when commas move. */
export function useAmountEdits(amount: string, onAmount: (text: string) => void) {
  const shown = shownAmount(amount)
  const ref = useRef<HTMLInputElement>(null)
  const inserted = useRef('')
  const deletesForward = useRef(false)
  const rest = useRef<string>(undefined)
  /** The field then shows the text as typed: a comma that is deleted does not come back. */
  const isComposing = useRef(false)
  const [, redraw] = useReducer((count: number) => count + 1, 0)

  useLayoutEffect(() => {
    if (rest.current === undefined) return
    const cursor = cursorBefore(rest.current, shown)
    rest.current = undefined
    // Until an input method has finished, the field shows the text as typed.
    if (ref.current?.value === shown) ref.current.setSelectionRange(cursor, cursor)
  })

  return {
    ref,
    value: shown,
    // Some keyboards do not end a composition.
    onFocus() {
      isComposing.current = false
    },
    onCompositionStart() {
      isComposing.current = true
    },
    onCompositionEnd({ currentTarget: { value, selectionStart } }: CompositionEvent<HTMLInputElement>) {
      isComposing.current = false
      rest.current = value.slice(selectionStart ?? value.length)
      redraw()
    },
    /** Runs before `onValue`. */
    onInput({ nativeEvent, currentTarget }: InputEvent<HTMLInputElement>) {
      // A composition that has been emptied has no data either.
      const isDeletion = /^(delete|insertCompositionText)/.test(nativeEvent.inputType)
      deletesForward.current = nativeEvent.inputType?.endsWith('Forward') ?? false
      inserted.current = nativeEvent.data ?? (isDeletion ? '' : currentTarget.value)
    },
    onValue(typed: string) {
      const place = ref.current?.selectionStart ?? typed.length
      const [edited, cursor] =
        inserted.current === '' && !isComposing.current
          ? pastComma(shown, typed, place, deletesForward.current)
          : [typed, place]
      const text = editedAmount(shown, edited, inserted.current)
      if (shownAmount(text) !== typed) rest.current = edited.slice(cursor)
      // Without a render the cursor would jump if the amount is the same as before.
      redraw()
      onAmount(text)
    },
  }
}

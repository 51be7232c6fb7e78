import { type ChangeEvent, type CompositionEvent, useState } from 'react'
import { keepCursor } from './keepCursor'

type TextElement = HTMLInputElement | HTMLTextAreaElement

interface Composed {
  /** All that the field shows. */
  readonly text: string
  /** What the form has made of it. Undefined until the next render. */
  readonly value?: string
}

/**
 * Returns the props of a text field whose form may change what is typed, such as to lower case. Most phone keyboards compose
 * words, and enter the same letters again if a change ends that. So the field shows what is being composed as it is typed, while
 * the form has its own text all the time.
 */
export function useComposition(value: string, onValue: ((typed: string) => void) | undefined) {
  const [composed, setComposed] = useState<Composed>()
  if (composed && composed.value !== value) {
    // A second change comes from the form itself, such as from a tap on "all", and shows at once.
    setComposed(composed.value === undefined ? { ...composed, value } : undefined)
  }
  return {
    isComposing: composed !== undefined,
    /** Capture handlers, because a field may have its own `onBlur` and `onCompositionEnd`. */
    typing: {
      value: composed?.text ?? value,
      onChange({ target }: ChangeEvent<TextElement>) {
        const { value: text } = target
        setComposed(composed => composed && { text })
        onValue?.(text)
        keepCursor(target)
      },
      onCompositionStartCapture: ({ currentTarget }: CompositionEvent<TextElement>) =>
        setComposed({ text: currentTarget.value }),
      onCompositionEndCapture({ currentTarget }: CompositionEvent<TextElement>) {
        setComposed(undefined)
        keepCursor(currentTarget)
      },
      // Some keyboards do not end a composition.
      onBlurCapture: () => setComposed(undefined),
    },
  }
}

export const reducedMotion = '(prefers-reduced-motion: reduce)'

interface Autoplay {
  /** Starts the interval again, after the user has turned something. */
  restart(): void
  stop(): void
}

/**
 * Calls `turn` every `ms`, counted from the last touch. Pauses while the element is pressed or has the focus of the keyboard, and
 * for users who prefer reduced motion.
 */
export function autoplay(element: Element, ms: number, turn: (element: Element) => void): Autoplay {
  let timer: ReturnType<typeof setTimeout>
  const next = () => {
    restart()
    if (!element.matches(':active, :has(:focus-visible)') && !matchMedia(reducedMotion).matches) turn(element)
  }
  const restart = () => {
    clearTimeout(timer)
    timer = setTimeout(next, ms)
  }
  restart()
  element.addEventListener('pointerdown', restart)
  return {
    restart,
    stop() {
      clearTimeout(timer)
      element.removeEventListener('pointerdown', restart)
    },
  }
}

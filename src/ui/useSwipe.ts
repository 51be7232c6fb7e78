import { type PointerEvent, useRef } from 'react'

/** Shortest drag. What is shorter counts as a tap. */
const MIN_TRAVEL_PX = 10

interface SwipeListener {
  /**
   * Called with the distance since the touch began, negative to the left. Returns "done" to ignore the rest of the
   * touch.
   */
  onMove?(travel: number): 'done' | undefined
  /** Called with the distance at the end of the touch, and with 0 if the touch is not a swipe. */
  onEnd(travel: number): void
  /** Drags to the right are left to the elements around this one. */
  leftOnly?: boolean
}

interface Touch {
  readonly x: number
  readonly y: number
  /** "undecided" until the finger has travelled far enough. */
  phase: 'undecided' | 'dragging' | 'done'
}

/** Returns handlers to spread on an element, for horizontal drags of one finger. Vertical ones scroll. */
export function useSwipe({ onMove, onEnd, leftOnly = false }: SwipeListener) {
  const touch = useRef<Touch>(undefined)

  /** Returns the travel of a drag that belongs to this element, and hides it from the elements around. */
  const follow = (event: PointerEvent): number | undefined => {
    const { current } = touch
    if (!current || !event.isPrimary) return undefined
    const travel = event.clientX - current.x
    if (current.phase === 'undecided') {
      if (Math.abs(travel) < MIN_TRAVEL_PX) return undefined
      const isOther = Math.abs(event.clientY - current.y) > Math.abs(travel) || (leftOnly && travel > 0)
      if (isOther) {
        touch.current = undefined
        return undefined
      }
      current.phase = 'dragging'
    }
    event.stopPropagation()
    return current.phase === 'dragging' ? travel : undefined
  }
  const end = (event: PointerEvent) => {
    const travel = follow(event)
    touch.current = undefined
    if (travel !== undefined) onEnd(event.type === 'pointercancel' ? 0 : travel)
  }

  return {
    style: { touchAction: 'pan-y' },
    onPointerDown({ isPrimary, pointerType, clientX, clientY, target }: PointerEvent) {
      // A mouse selects text, and a finger in a field moves the cursor.
      const isInField = target instanceof Element && target.closest('input, textarea') !== null
      touch.current =
        isPrimary && pointerType !== 'mouse' && !isInField ? { x: clientX, y: clientY, phase: 'undecided' } : undefined
    },
    onPointerMove(event: PointerEvent) {
      const travel = follow(event)
      if (travel !== undefined && touch.current && onMove?.(travel) === 'done') touch.current.phase = 'done'
    },
    onPointerUp: end,
    onPointerCancel: end,
  }
}

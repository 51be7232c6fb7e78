import { autoplay } from '@ui/autoplay'
import { slideIn } from '@ui/slideIn'
import { type ReactNode, useEffect, useRef } from 'react'
import styles from './Ticker.module.css'

/** For each line of 48 px: 20 px per second. Moving all the time would take ten times the processor time. */
const LINE_MS = 2400

/** List items in a box of one line. They rise line by line, again and again, and stop under the pointer of a mouse. */
export function Ticker({ children }: { children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null)
  useEffect(() => (box.current ? autoplay(box.current, LINE_MS, rise).stop : undefined), [])
  return (
    <div ref={box} className={styles['box']}>
      <ul>{children}</ul>
    </div>
  )
}

function rise(box: Element): void {
  const { clientHeight, scrollTop, scrollHeight, firstElementChild: list } = box
  const lines = Math.round(scrollHeight / clientHeight)
  // After a touch, a phone keeps the last place in the hover state.
  const isPointedAt = matchMedia('(hover: hover)').matches && box.matches(':hover')
  if (!list || !(lines > 1) || isPointedAt) return
  box.scrollTop = ((Math.round(scrollTop / clientHeight) + 1) % lines) * clientHeight
  slideIn(list, `0 ${clientHeight}px`)
}

import { type ReactNode, useLayoutEffect, useRef } from 'react'
import styles from './Ticker.module.css'

const PIXELS_PER_SECOND = 20

/**
 * List items that rise through a box of one line, again and again. They stop under the pointer. While it has the focus, and
 * with reduced motion, it is an ordinary scrolling list.
 */
export function Ticker({ children }: { children: ReactNode }) {
  const list = useRef<HTMLUListElement>(null)
  useLayoutEffect(() => {
    if (!list.current?.parentElement) return
    const { style, clientHeight, parentElement } = list.current
    style.animationDuration = `${(clientHeight + parentElement.clientHeight) / PIXELS_PER_SECOND}s`
    // Begins with the first item in the box.
    style.animationDelay = `${-parentElement.clientHeight / PIXELS_PER_SECOND}s`
  })
  return (
    <div className={styles['box']}>
      <ul ref={list}>{children}</ul>
    </div>
  )
}

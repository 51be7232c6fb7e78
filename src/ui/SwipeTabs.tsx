import { Tabs } from '@base-ui/react/tabs'
import type { ReactNode } from 'react'
import styles from './SwipeTabs.module.css'
import { useSwipe } from './useSwipe'

/** Shortest swipe that opens another tab. */
const MIN_SWIPE_PX = 60

interface SwipeTabsProps {
  tabs: readonly string[]
  open: number
  /** `ink`: dark, for tabs at the top of a screen or right below its bar. Default: the background of the page. */
  ground?: 'ink'
  /** The view of the open tab. */
  children: ReactNode
  /** Also called for a tap on the open tab: some pages then read their list again. */
  onOpen(index: number): void
}

/** Tabs above the view of the open one. A swipe opens the neighbouring tab. */
export function SwipeTabs({ tabs, open, ground, children, onOpen }: SwipeTabsProps) {
  const swipe = useSwipe({
    onEnd(travel) {
      const next = open - Math.sign(travel)
      if (Math.abs(travel) >= MIN_SWIPE_PX && next in tabs) onOpen(next)
    },
  })
  return (
    <Tabs.Root className={styles['swipe-tabs']} value={open} onValueChange={onOpen}>
      <Tabs.List className="tabs" data-ground={ground}>
        {tabs.map((label, index) => (
          <Tabs.Tab key={label} value={index} onClick={index === open ? () => onOpen(index) : undefined}>
            <span className="words">{label}</span>
          </Tabs.Tab>
        ))}
      </Tabs.List>
      <Tabs.Panel className={styles['view']} value={open} {...swipe}>
        {children}
      </Tabs.Panel>
    </Tabs.Root>
  )
}

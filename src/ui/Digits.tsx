import type { ReactNode } from 'react'
import styles from './Digits.module.css'
import { digitGroups } from './digitGroups'

/**
 * The numbers of a text in groups of three digits: "12480.5" shows as 12,480.5. The commas are no part of the text, which is
 * copied as it is. For amounts: years and order numbers have no groups.
 */
export function Digits({ children: text }: { children: string }): ReactNode {
  const [first, ...groups] = digitGroups(text)
  if (groups.length === 0) return text
  return (
    // biome-ignore lint/a11y/useValidAriaRole: without this role, which Safari knows, VoiceOver reads each group as a number
    <span role="text">
      {first}
      {groups.map((group, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a group is its place in the number
        <span key={index} className={styles['group']}>
          {group}
        </span>
      ))}
    </span>
  )
}

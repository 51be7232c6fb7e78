import type { ReactNode } from 'react'
import { Digits } from './Digits'

/** A decimal number. Where it stands in a `large` or `hero` amount its fraction is quieter, unless that is all there is. */
export function Figure({ children: number }: { children: string }): ReactNode {
  const [whole = '', fraction] = number.split('.')
  if (!fraction || /^-?0$/.test(whole)) return <Digits>{number}</Digits>
  return (
    <>
      <Digits>{whole}</Digits>
      <i>.{fraction}</i>
    </>
  )
}

import { useComposition } from '@ui/fields/useComposition'
import { type FocusEvent, useEffect, useRef, useState } from 'react'
import { editedStake, type Stake } from './editedStake'
import type { Game } from './useGame'

/** How long the field must have shown a stake that differs from what a keyboard composed, before it can be placed. */
const READING_MS = 500

/** The stake that the user chooses or types. */
export function useStake(game: Game) {
  const [entry, setEntry] = useState<Stake>({ stake: 10 })
  const { stake } = entry
  const { typing } = useComposition(String(stake), typed =>
    setEntry(editedStake(entry, typed, game.account.data?.balance)),
  )
  const ref = useRef<HTMLInputElement>(null)
  const shownAt = useRef(Number.NEGATIVE_INFINITY)
  const isShown = Number(typing.value) === stake
  useEffect(() => {
    if (isShown) return undefined
    return () => {
      shownAt.current = performance.now()
    }
  }, [isShown])
  const choose = (stake: number) => setEntry({ stake })
  return {
    stake,
    choose,
    /** Props of the field. */
    field: {
      ref,
      ...typing,
      onFocus({ target }: FocusEvent<HTMLInputElement>) {
        choose(stake)
        target.select()
      },
    },
    /** Places the stake on a guess. If the field has not shown that stake yet, it shows it instead. */
    place(guess: number) {
      // A tap on a guess leaves the field first, except on iPhones.
      if (!isShown) ref.current?.blur()
      else if (performance.now() - shownAt.current > READING_MS) game.submitOrder(stake, guess)
    },
  }
}

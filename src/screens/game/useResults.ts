import { direct } from '@domain/services/requests/direct'
import { answeredData } from '@domain/services/requests/judgeReply'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { useEffect, useEffectEvent } from 'react'
import { type GameClock, untilNext } from './gameClock'
import { newResults } from './gameEndpoints'
import { resultOf } from './positions'
import { markup } from './text'

const NOTICE_SECONDS = 3

/** Shows the results of orders as they come, asked for at each third second of the countdown. */
export function useResults(clock: GameClock | undefined, btsAccount: string | undefined, isReachable: boolean): void {
  const ask = useEffectEvent(async (isOver: () => boolean) => {
    if (document.hidden || !isReachable) return
    const outcome = await direct.get(newResults, { btsAccount })
    const results = answeredData(outcome) ?? []
    if (results.length === 0 || isOver()) return
    NotificationActions.info({ message: { html: results.map(resultLine).join('<br>') }, autoDismiss: NOTICE_SECONDS })
  })
  useEffect(() => {
    if (!clock || !btsAccount) return
    let isOver = false
    let timer: ReturnType<typeof setTimeout> | undefined
    const wait = () => {
      timer = setTimeout(
        async () => {
          await ask(() => isOver)
          if (!isOver) wait()
        },
        untilNext(clock.now(), 3),
      )
    }
    wait()
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [clock, btsAccount])
}

function resultLine({ orderNo, ...result }: { orderNo: string; earn: number; amount: number }): string {
  const won = resultOf(result)
  return markup(won.gt(0) ? 'webapp.game.resultWon' : 'webapp.game.resultLost', {
    // The first eight characters are the date.
    order: orderNo.slice(8),
    amount: won.abs().toFixed(),
  })
}

import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import { dateText } from '@core/i18n/format'
import { useText } from '@core/i18n/useText'
import { type ReactNode, useState } from 'react'
import { calc_block_time } from './calc_block_time'
import { useChain } from './useChainObject'

/** Shows when a block was made. */
export function BlockTime({ block_number }: { block_number: number }): ReactNode {
  useText() // The date follows the language.
  const [timeOf] = useState(firstEstimate)
  const time = useChain(() => timeOf(block_number))
  return time && <time dateTime={time.toISOString()}>{dateText(time, 'record')}</time>
}

/** Returns a function that keeps the first estimate for a block. Later ones vary, and the text would change. */
function firstEstimate(): (block: number) => Date | undefined {
  let held: { block: number; time: Date | undefined } | undefined
  return block => {
    if (held?.block !== block || !held.time) {
      held = { block, time: calc_block_time(block, ChainStore.getObject('2.0.0'), ChainStore.getObject('2.1.0')) }
    }
    return held.time
  }
}

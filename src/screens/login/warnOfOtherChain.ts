import { chainNode } from '@chainlib/chain/ChainNode'
import { text } from '@core/i18n/text'
import { NotificationActions } from '@ui/messages/NotificationActions'

/** Warns if the node's chain is not the expected one: a wallet belongs to the chain that it was made on. */
export function warnOfOtherChain(expected: string | undefined): void {
  const current = chainNode()?.chain_id
  if (!expected || !current || expected === current) return
  const begin = (id: string) => id.slice(0, 4).toUpperCase()
  NotificationActions.error(text('wallet.other_chain', { expected: begin(expected), present: begin(current) }))
}

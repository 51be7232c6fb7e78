import { refreshReads } from '@core/freshReads'
import { readNow } from '@domain/services/requests/readNow'
import { FinalError } from '@domain/transactions/operations'
import { cardRecord, cardState } from './cardState'
import { text } from './text'

/** Throws if the account's card takes no deposits now. The page then shows the card's new state. */
export async function requireActiveCard(btsAccount: string): Promise<void> {
  const data = await readNow(cardRecord, { btsAccount })
  if (cardState('02', { data, outcome: undefined }) === 'active') return
  void refreshReads()
  throw new FinalError(text('webapp.account.creditVerify.notActive'))
}

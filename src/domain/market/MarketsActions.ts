import type { CallOrderObject, ChainAsset } from '@chainlib/chain/objects'
import { dispatcher } from '@core/dispatcher'
import type { MarketPair } from '@domain/money/market'
import type { BarsUpdate } from './fetchBars'
import type { BookUpdate } from './fetchBook'

/** For `PairSubscription`, which knows what belongs to the market that is followed. Screens use `livePair`. */
export const MarketsActions = {
  /** Empties the store, and names the market that it holds from now on, if any. */
  switchMarket: dispatcher.action<MarketPair | undefined>(),
  updateBook: dispatcher.action<BookUpdate>(),
  updateBars: dispatcher.action<BarsUpdate>(),
  /** A read has failed. It is repeated. */
  reportFailure: dispatcher.action<'book' | 'bars'>(),
  /** The user wants another attempt. */
  forgetFailures: dispatcher.action(),
  changeBucketSize: dispatcher.action<number>(),
  /** Ids of limit orders that are gone, whatever their market. */
  cancelLimitOrderSuccess: dispatcher.action<readonly string[]>(),
  /** Ids of margin positions that are gone. */
  closeCallOrderSuccess: dispatcher.action<readonly string[]>(),
  callOrderUpdate: dispatcher.action<CallOrderObject>(),
  feedUpdate: dispatcher.action<ChainAsset>(),
  /** Subscribes again, on a new socket. Called by domain/node. */
  renewSubscription: dispatcher.action(),
}

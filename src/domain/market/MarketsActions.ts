import type { CallOrderObject, ChainAsset } from '@chainlib/chain/objects'
import { altObj } from '@core/dispatcher'
import type { MarketPair } from '@domain/money/market'
import type { BarsUpdate } from './fetchBars'
import type { BookUpdate } from './fetchBook'

/** For `PairSubscription`, which knows what belongs to the market that is followed. Screens use `livePair`. */
export const MarketsActions = {
  /** Empties the store, and names the market that it holds from now on, if any. */
  switchMarket: altObj.action<MarketPair | undefined>(),
  updateBook: altObj.action<BookUpdate>(),
  updateBars: altObj.action<BarsUpdate>(),
  /** A read has failed. It is repeated. */
  reportFailure: altObj.action<'book' | 'bars'>(),
  /** The user wants another attempt. */
  forgetFailures: altObj.action(),
  changeBucketSize: altObj.action<number>(),
  /** Ids of limit orders that are gone, whatever their market. */
  cancelLimitOrderSuccess: altObj.action<readonly string[]>(),
  /** Ids of margin positions that are gone. */
  closeCallOrderSuccess: altObj.action<readonly string[]>(),
  callOrderUpdate: altObj.action<CallOrderObject>(),
  feedUpdate: altObj.action<ChainAsset>(),
  /** Subscribes again, on a new socket. Called by domain/node. */
  renewSubscription: altObj.action(),
}

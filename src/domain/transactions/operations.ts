import type { OperationName } from '@chainlib/serializer/ChainTypes'
import type { OperationInput } from '@chainlib/serializer/records'

/** ["transfer", its fields]: fees may be left out. */
export type NewOperation = { [N in OperationName]: readonly [N, OperationInput<N>] }[OperationName]

/** What the confirm dialog shows besides the transaction. */
export type AppendParams =
  | 'buy'
  | 'sell'
  | {
      readonly type: 'flash'
      readonly depositCoin: string
      readonly flashSymbol: string
      readonly swapRate: string | number
    }
  | {
      readonly type: 'withdrawal'
      /** Outside the chain, as the user has typed it. */
      readonly address: string
    }

/** `unconfirmed`: the transaction was sent, but its result is not known. It may still be included. */
export type Outcome = 'included' | 'cancelled' | 'unconfirmed'

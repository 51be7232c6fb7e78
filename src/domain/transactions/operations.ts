import type { OperationName } from '@chainlib/serializer/ChainTypes'
import type { OperationInput } from '@chainlib/serializer/records'

/** ["transfer", its fields]: fees may be left out. */
export type NewOperation = { [N in OperationName]: readonly [N, OperationInput<N>] }[OperationName]

/** What the confirm dialog has to know besides the transaction. */
export type AppendParams =
  | 'buy'
  | 'sell'
  | {
      readonly type: 'flash'
      readonly depositCoin: string
      readonly flashSymbol: string
      readonly swapRate: string | number
    }

/** `unconfirmed`: it was sent, but there is no news of it yet. Never call that failed. */
export type Outcome = 'included' | 'cancelled' | 'unconfirmed'

import { serviceAccount } from '../../chain/seed.ts'

export interface TradePair {
  /** A symbol of the chain in lower case. */
  readonly coinType: string
  readonly tradePairId: number
  /** In whole coins. */
  readonly rechargeMinAmount: number
  readonly withdrawMinAmount: number
  /** 0: closed. */
  readonly openRecharge: number
  readonly openWithdraw: number
  readonly gatewayAccount: string
  /** A share of the amount if the type is 1, else an amount. */
  readonly gateFee: number
  readonly gateFeeType: number
}

function pair(
  tradePairId: number,
  coinType: string,
  limits: Pick<TradePair, 'rechargeMinAmount' | 'withdrawMinAmount' | 'gateFee'>,
  changes: Partial<TradePair> = {},
): TradePair {
  const open = { openRecharge: 1, openWithdraw: 1, gatewayAccount: serviceAccount, gateFeeType: 0 }
  return { coinType, tradePairId, ...limits, ...open, ...changes }
}

/** Coins that can be deposited from outside the chain and withdrawn. */
export const tradePairs: readonly TradePair[] = [
  pair(11, 'bts', { rechargeMinAmount: 1, withdrawMinAmount: 5, gateFee: 1 }),
  pair(7, 'zorb.usdt', { rechargeMinAmount: 10, withdrawMinAmount: 20, gateFee: 5 }),
  pair(13, 'zorb.btc', { rechargeMinAmount: 0.001, withdrawMinAmount: 0.01, gateFee: 0.0005 }),
  pair(14, 'zorb.eth', { rechargeMinAmount: 0.01, withdrawMinAmount: 0.05, gateFee: 0.01 }),
  pair(15, 'zorb.ztk', { rechargeMinAmount: 50, withdrawMinAmount: 100, gateFee: 0.002 }, { gateFeeType: 1 }),
  pair(16, 'zorb.etc', { rechargeMinAmount: 0.5, withdrawMinAmount: 1, gateFee: 0.1 }, { openWithdraw: 0 }),
  pair(18, 'harborgold', { rechargeMinAmount: 0.01, withdrawMinAmount: 0.02, gateFee: 0.005 }),
  pair(19, 'zorb.ltc', { rechargeMinAmount: 0.1, withdrawMinAmount: 0.2, gateFee: 0.01 }),
  pair(17, 'zorb.bch', { rechargeMinAmount: 0.01, withdrawMinAmount: 0.05, gateFee: 0.001 }, { openRecharge: 0 }),
  pair(20, 'zorb.zdv', { rechargeMinAmount: 10, withdrawMinAmount: 20, gateFee: 1 }, { openWithdraw: 0 }),
  pair(
    21,
    'shallowpool',
    { rechargeMinAmount: 1, withdrawMinAmount: 1, gateFee: 0 },
    { openRecharge: 0, openWithdraw: 0 },
  ),
]

/** "USDT" for "ZORB.USDT": the coin that memos and addresses belong to. */
export function coinOf(symbol: string): string {
  return symbol.replace(/^ZORB\./, '')
}

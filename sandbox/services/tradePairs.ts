interface TradePair {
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
  /** A share of the amount where the type is 1, else an amount. */
  readonly gateFee: number
  readonly gateFeeType: number
}

const open = { openRecharge: 1, openWithdraw: 1, gatewayAccount: 'zorb-main', gateFeeType: 0 }

/** What can be paid in from outside the chain, and taken out. */
export const tradePairs: readonly TradePair[] = [
  { ...open, coinType: 'bts', tradePairId: 11, rechargeMinAmount: 1, withdrawMinAmount: 5, gateFee: 1 },
  { ...open, coinType: 'zorb.usdt', tradePairId: 12, rechargeMinAmount: 10, withdrawMinAmount: 20, gateFee: 5 },
  {
    ...open,
    coinType: 'zorb.btc',
    tradePairId: 13,
    rechargeMinAmount: 0.001,
    withdrawMinAmount: 0.01,
    gateFee: 0.0005,
  },
  { ...open, coinType: 'zorb.eth', tradePairId: 14, rechargeMinAmount: 0.01, withdrawMinAmount: 0.05, gateFee: 0.01 },
  {
    ...open,
    coinType: 'zorb.ztk',
    tradePairId: 15,
    rechargeMinAmount: 50,
    withdrawMinAmount: 100,
    gateFee: 0.002,
    gateFeeType: 1,
  },
  {
    ...open,
    coinType: 'zorb.etc',
    tradePairId: 16,
    rechargeMinAmount: 0.5,
    withdrawMinAmount: 1,
    gateFee: 0.1,
    openWithdraw: 0,
  },
  {
    ...open,
    coinType: 'zorb.bch',
    tradePairId: 17,
    rechargeMinAmount: 0.01,
    withdrawMinAmount: 0.05,
    gateFee: 0.001,
    openRecharge: 0,
  },
]

/** Coins that buy KVQ, and that KVQ is paid out in. */
export const coins = [
  {
    coinType: 'QC',
    /** KVQ for one coin. */
    tradeRate: 1,
    /** The smallest withdrawal, in coins. */
    lowerLimit: 10,
    /** Receives the KVQ of withdrawals in this coin. */
    intermediateAccount: 'kvq-bridge-qc',
    /** "2": an amount in coins, else a share of the KVQ amount. */
    gateFeeType: '1',
    gateFee: 0.002,
  },
  {
    coinType: 'USDT',
    tradeRate: 6.9,
    lowerLimit: 5,
    intermediateAccount: 'kvq-bridge-usdt',
    gateFeeType: '2',
    gateFee: 1,
  },
] as const

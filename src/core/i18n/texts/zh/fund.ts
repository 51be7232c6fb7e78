export const fund = {
  'zorbFunds.lockWallet': '锁仓',
} as const

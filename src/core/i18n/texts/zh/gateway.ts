export const gateway = {
  'gateway.kvq_bridge': 'KVQ桥接',
  'webapp.wallet.upCoin': '充值',
  'webapp.wallet.withDraw': '提现',
} as const

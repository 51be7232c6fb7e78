import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.kvq_bridge': 'KVQブリッジ',
  'webapp.wallet.upCoin': '入金',
  'webapp.wallet.withDraw': '出金',
} satisfies Record<keyof typeof chinese, string>

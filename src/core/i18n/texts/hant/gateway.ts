import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.kvq_bridge': 'KVQ橋接',
  'webapp.wallet.upCoin': '充值',
  'webapp.wallet.withDraw': '提現',
} satisfies Record<keyof typeof chinese, string>

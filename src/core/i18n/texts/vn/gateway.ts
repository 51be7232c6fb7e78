import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.kvq_bridge': 'Cầu nối KVQ',
  'webapp.wallet.upCoin': 'Nạp',
  'webapp.wallet.withDraw': 'Rút',
} satisfies Record<keyof typeof chinese, string>

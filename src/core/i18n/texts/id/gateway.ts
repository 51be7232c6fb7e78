import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.kvq_bridge': 'Bridge KVQ',
  'webapp.wallet.upCoin': 'Deposit',
  'webapp.wallet.withDraw': 'Tarik',
} satisfies Record<keyof typeof chinese, string>

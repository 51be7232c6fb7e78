import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.kvq_bridge': 'KVQ bridge',
  'webapp.wallet.upCoin': 'Deposit',
  'webapp.wallet.withDraw': 'Withdraw',
} satisfies Record<keyof typeof chinese, string>

import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.kvq_bridge': 'KVQ 브리지',
  'webapp.wallet.upCoin': '입금',
  'webapp.wallet.withDraw': '출금',
} satisfies Record<keyof typeof chinese, string>

import type { fund as chinese } from '../zh/fund'

export const fund = {
  'zorbFunds.lockWallet': 'Locked',
} satisfies Record<keyof typeof chinese, string>

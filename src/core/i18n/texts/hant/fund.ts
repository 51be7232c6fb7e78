import type { fund as chinese } from '../zh/fund'

export const fund = {
  'zorbFunds.lockWallet': '鎖倉',
} satisfies Record<keyof typeof chinese, string>

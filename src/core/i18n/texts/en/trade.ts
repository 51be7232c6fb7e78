import type { trade as chinese } from '../zh/trade'

export const trade = {
  'exchange.chart': 'Chart',
  'exchange.holdings': 'Holdings',
  transaction_records: 'Transaction records',
} satisfies Record<keyof typeof chinese, string>

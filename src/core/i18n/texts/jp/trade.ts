import type { trade as chinese } from '../zh/trade'

export const trade = {
  'exchange.chart': 'チャート',
  'exchange.holdings': '保有',
  transaction_records: '取引記録',
} satisfies Record<keyof typeof chinese, string>

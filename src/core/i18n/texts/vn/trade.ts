import type { trade as chinese } from '../zh/trade'

export const trade = {
  'exchange.chart': 'Biểu đồ',
  'exchange.holdings': 'Nắm giữ',
  transaction_records: 'Lịch sử giao dịch',
} satisfies Record<keyof typeof chinese, string>

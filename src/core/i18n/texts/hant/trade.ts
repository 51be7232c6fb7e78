import type { trade as chinese } from '../zh/trade'

export const trade = {
  'exchange.chart': 'K線',
  'exchange.holdings': '持倉',
  transaction_records: '交易記錄',
} satisfies Record<keyof typeof chinese, string>

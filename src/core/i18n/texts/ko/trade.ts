import type { trade as chinese } from '../zh/trade'

export const trade = {
  'exchange.chart': '차트',
  'exchange.holdings': '보유',
  transaction_records: '거래 기록',
} satisfies Record<keyof typeof chinese, string>

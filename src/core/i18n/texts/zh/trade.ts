export const trade = {
  'exchange.chart': 'K线',
  'exchange.holdings': '持仓',
  transaction_records: '交易记录',
} as const

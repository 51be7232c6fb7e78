import type { trade as chinese } from '../zh/trade'

export const trade = {
  'exchange.chart': 'Grafik',
  'exchange.holdings': 'Posisi',
  transaction_records: 'Riwayat transaksi',
} satisfies Record<keyof typeof chinese, string>

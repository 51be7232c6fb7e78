import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.copy_failed': 'Gagal menyalin. Tekan lama alamatnya, lalu salin.',
  'gateway.deposit_address': 'Alamat deposit',
  'gateway.deposit_closed': 'Deposit sedang ditutup',
  'gateway.withdraw_closed': 'Penarikan sedang ditutup',
  'webapp.wallet.amount': 'Jumlah',
  'webapp.wallet.copy': 'Salin',
  'webapp.wallet.createTime': 'Dibuat',
  'webapp.wallet.currency2': 'Koin',
  'webapp.wallet.detail6': 'Alamat ini hanya menerima {coinType}. Aset lain yang dikirim ke sini akan hilang.',
  'webapp.wallet.detail7': 'Deposit masuk setelah dikonfirmasi jaringan. Mohon tunggu.',
  'webapp.wallet.detail8':
    'Deposit minimal <strong>{rechargeMinAmount} {coinType}</strong>. Jumlah di bawahnya tidak akan masuk.',
  'webapp.wallet.detail9': 'Alamat deposit jarang berubah. Jika berubah, kami umumkan di Pengumuman.',
  'webapp.wallet.detail10': 'Harap diperhatikan',
  'webapp.wallet.no_balance': 'Saldo tidak cukup',
  'webapp.wallet.no_support': 'Koin ini tidak didukung',
  'webapp.wallet.status': 'Status',
  'webapp.wallet.tab1': 'Koin',
  'webapp.wallet.tab2': 'Riwayat deposit',
  'webapp.wallet.tab3': 'Riwayat penarikan',
} satisfies Record<keyof typeof chinese, string>

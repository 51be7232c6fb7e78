import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.deposit': 'Deposit',
  'webapp.account.flash.financialRecord': 'Riwayat dana',
  'webapp.account.flash.flashExchange': 'Tukar kilat',
  'webapp.account.flash.flashWallet': 'Dompet tukar kilat',
  'webapp.account.flash.symbol': 'Koin',
  'webapp.account.flash.tip8': 'Penukaran dilakukan segera setelah pembayaran dan tidak dapat dibatalkan',
  'webapp.account.flash.withdraw': 'Tarik',
  'webapp.zdvDividend.buy': 'Beli',
  'webapp.zdvDividend.buyDividend': 'Beli dividen',
  'webapp.zdvDividend.financialRecord': 'Riwayat dana',
  'webapp.zdvDividend.fundsAgreement': 'Catatan dividen',
  'webapp.zdvDividend.myOrder': 'Order saya',
  'webapp.zdvDividend.zdvDividend': 'Dompet dividen',
} satisfies Record<keyof typeof chinese, string>

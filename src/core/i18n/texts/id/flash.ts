import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.address': 'Alamat',
  'webapp.account.flash.cancel': 'Batal',
  'webapp.account.flash.confirm': 'Konfirmasi',
  'webapp.account.flash.dui': 'ke',
  'webapp.account.flash.error1': 'Penarikan minimum ',
  'webapp.account.flash.error2': 'Masukkan alamat penarikan',
  'webapp.account.flash.error3': 'Saldo tidak cukup',
  'webapp.account.flash.error4': 'Masukkan angka dengan maksimal lima desimal',
  'webapp.account.flash.flashExchange': 'Tukar kilat',
  'webapp.account.flash.handlingFee': 'Biaya',
  'webapp.account.flash.jin_e': 'Jumlah',
  'webapp.account.flash.success': 'Penarikan sudah diajukan',
  'webapp.account.flash.symbol': 'Koin',
  'webapp.account.flash.tip4s': 'Belum ada alamat deposit',
  'webapp.account.flash.tip8': 'Penukaran dilakukan segera setelah pembayaran dan tidak dapat dibatalkan',
  'webapp.account.flash.title': 'Konfirmasi penarikan',
  'webapp.account.flash.to': 'Alamat penarikan',
  'webapp.account.flash.widthDrawAmount': 'Jumlah penarikan',
} satisfies Record<keyof typeof chinese, string>

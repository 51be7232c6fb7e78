import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.certification.certificatd': 'Terverifikasi',
  'webapp.account.certification.click': 'Minta kode',
  'webapp.account.certification.countDown': ' detik lagi dapat meminta kode baru',
  'webapp.account.certification.validCode': 'Kode verifikasi',
  'webapp.account.certification.validCodeError': 'Kode gagal dikirim. Coba lagi.',
  'webapp.account.certification.validCodeInput': 'Masukkan kode',
  'webapp.account.income.fundsAccount': 'Akun dana',
  'webapp.account.income.getmore': 'Tampilkan lagi',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.slogan': 'Kepingan kecil membentuk keseluruhan',
  'webapp.account.uncertified': 'Belum terverifikasi',
} satisfies Record<keyof typeof chinese, string>

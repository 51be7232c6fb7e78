import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.aboutUs.aboutus': 'Tentang kami',
  'webapp.account.certification.emailCertifi': 'Verifikasi email',
  'webapp.account.certification.infoCertifi': 'Verifikasi',
  'webapp.account.certification.mobileCertifi': 'Verifikasi ponsel',
  'webapp.account.certification.realNameCertifi': 'Verifikasi identitas',
  'webapp.account.creditCard': 'Kartu debit',
  'webapp.account.invite.poster1': 'Poster undangan',
  'webapp.account.inviteToRebate': 'Undang teman, dapat komisi',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.orderManage': 'Kelola order',
  'webapp.account.pledge': 'Jaminan',
  'webapp.account.portfolio': 'Aset saya',
  'webapp.account.switchLanguage': 'Ganti bahasa',
  'webapp.account.user': 'Info akun',
} satisfies Record<keyof typeof chinese, string>

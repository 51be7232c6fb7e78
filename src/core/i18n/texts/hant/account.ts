import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.aboutUs.aboutus': '關於我們',
  'webapp.account.certification.emailCertifi': '電郵認證',
  'webapp.account.certification.infoCertifi': '資料認證',
  'webapp.account.certification.mobileCertifi': '手機認證',
  'webapp.account.certification.realNameCertifi': '實名認證',
  'webapp.account.creditCard': '扣帳卡',
  'webapp.account.invite.poster1': '邀請海報',
  'webapp.account.inviteToRebate': '邀請返佣',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.orderManage': '訂單管理',
  'webapp.account.pledge': '質押',
  'webapp.account.portfolio': '我的資產',
  'webapp.account.switchLanguage': '切換語言',
  'webapp.account.user': '帳戶資料',
} satisfies Record<keyof typeof chinese, string>

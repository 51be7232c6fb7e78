import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.aboutUs.aboutus': 'About us',
  'webapp.account.certification.emailCertifi': 'Email address',
  'webapp.account.certification.infoCertifi': 'Verification',
  'webapp.account.certification.mobileCertifi': 'Mobile number',
  'webapp.account.certification.realNameCertifi': 'Identity',
  'webapp.account.creditCard': 'Debit card',
  'webapp.account.invite.poster1': 'Invitation poster',
  'webapp.account.inviteToRebate': 'Invite friends, earn a rebate',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.orderManage': 'Order management',
  'webapp.account.pledge': 'Pledges',
  'webapp.account.portfolio': 'My assets',
  'webapp.account.switchLanguage': 'Language',
  'webapp.account.user': 'Account details',
} satisfies Record<keyof typeof chinese, string>

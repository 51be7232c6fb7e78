import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.aboutUs.aboutus': '私たちについて',
  'webapp.account.certification.emailCertifi': 'メールの認証',
  'webapp.account.certification.infoCertifi': '認証',
  'webapp.account.certification.mobileCertifi': '電話番号の認証',
  'webapp.account.certification.realNameCertifi': '本人確認',
  'webapp.account.creditCard': 'デビットカード',
  'webapp.account.invite.poster1': '招待ポスター',
  'webapp.account.inviteToRebate': '友達招待で報酬',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.orderManage': '注文管理',
  'webapp.account.pledge': '担保',
  'webapp.account.portfolio': '保有資産',
  'webapp.account.switchLanguage': '言語の切り替え',
  'webapp.account.user': 'アカウント情報',
} satisfies Record<keyof typeof chinese, string>

import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.certification.certificatd': '認証済み',
  'webapp.account.certification.click': 'コードを取得',
  'webapp.account.certification.countDown': '秒後に再取得できます',
  'webapp.account.certification.validCode': '認証コード',
  'webapp.account.certification.validCodeError': 'コードを送信できませんでした。もう一度お試しください。',
  'webapp.account.certification.validCodeInput': 'コードを入力',
  'webapp.account.income.fundsAccount': 'ファンドアカウント',
  'webapp.account.income.getmore': 'さらに表示',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.slogan': '小さな一片が、大きな全体に',
  'webapp.account.uncertified': '未認証',
} satisfies Record<keyof typeof chinese, string>

import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.certification.certificatd': '已認證',
  'webapp.account.certification.click': '獲取驗證碼',
  'webapp.account.certification.countDown': '秒後可重新獲取',
  'webapp.account.certification.validCode': '驗證碼',
  'webapp.account.certification.validCodeError': '驗證碼發送失敗，請重試',
  'webapp.account.certification.validCodeInput': '請輸入驗證碼',
  'webapp.account.income.fundsAccount': '理財帳戶',
  'webapp.account.income.getmore': '載入更多',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.slogan': '一磚一瓦，積少成多',
  'webapp.account.uncertified': '未認證',
} satisfies Record<keyof typeof chinese, string>

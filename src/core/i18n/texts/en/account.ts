import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.certification.certificatd': 'Verified',
  'webapp.account.certification.click': 'Get code',
  'webapp.account.certification.countDown': ' s until you can get a new code',
  'webapp.account.certification.validCode': 'Verification code',
  'webapp.account.certification.validCodeError': 'The code could not be sent. Please try again.',
  'webapp.account.certification.validCodeInput': 'Enter the code',
  'webapp.account.income.fundsAccount': 'Fund account',
  'webapp.account.income.getmore': 'Show more',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.slogan': 'Small tiles make the whole',
  'webapp.account.uncertified': 'Not verified',
} satisfies Record<keyof typeof chinese, string>

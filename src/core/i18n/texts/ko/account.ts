import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.certification.certificatd': '인증됨',
  'webapp.account.certification.click': '코드 받기',
  'webapp.account.certification.countDown': '초 후 다시 받을 수 있습니다',
  'webapp.account.certification.validCode': '인증 코드',
  'webapp.account.certification.validCodeError': '코드를 보내지 못했습니다. 다시 시도해 주세요.',
  'webapp.account.certification.validCodeInput': '코드 입력',
  'webapp.account.income.fundsAccount': '펀드 계정',
  'webapp.account.income.getmore': '더 보기',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.slogan': '작은 조각이 전체를 만듭니다',
  'webapp.account.uncertified': '미인증',
} satisfies Record<keyof typeof chinese, string>

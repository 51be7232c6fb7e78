import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.aboutUs.aboutus': '회사 소개',
  'webapp.account.certification.emailCertifi': '이메일 인증',
  'webapp.account.certification.infoCertifi': '정보 인증',
  'webapp.account.certification.mobileCertifi': '휴대폰 인증',
  'webapp.account.certification.realNameCertifi': '실명 인증',
  'webapp.account.creditCard': '체크카드',
  'webapp.account.invite.poster1': '초대 포스터',
  'webapp.account.inviteToRebate': '친구 초대 리워드',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.orderManage': '주문 관리',
  'webapp.account.pledge': '담보',
  'webapp.account.portfolio': '내 자산',
  'webapp.account.switchLanguage': '언어 변경',
  'webapp.account.user': '계정 정보',
} satisfies Record<keyof typeof chinese, string>

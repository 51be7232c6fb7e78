import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.clickGoMining': '거래하기',
  'webapp.home.directEnter': 'PC에서 거래',
  'webapp.home.gameArea': '가격 예측',
  'webapp.home.getMiningEarn': '체결될 때마다 채굴 수익이 쌓입니다',
  'webapp.home.guess': '오를까, 내릴까?',
  'webapp.home.manageMoneyIsMining': '펀드<b>도</b> 채굴',
  'webapp.home.miningEarn': '거래 채굴',
  'webapp.home.miningTips': '채굴 안내',
  'webapp.home.scramble': '1초를 다투는 승부',
  'zorbHome.aboutUs': '회사 소개',
  'zorbHome.allocationLastDay': '어제의 플랫폼 수입',
  'zorbHome.allocationToday': '오늘의 플랫폼 수입',
  'zorbHome.miningLastDay': '어제의 채굴',
} satisfies Record<keyof typeof chinese, string>

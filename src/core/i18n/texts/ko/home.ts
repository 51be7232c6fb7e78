import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.banner.return': '채굴 환급',
  'webapp.home.banner.today': '오늘의 분배',
  'webapp.home.banner.yesterday': '어제의 분배',
  'webapp.home.broadcasts.network': '공지',
  'webapp.home.digInfo.digInfo1': '채굴 안내',
  'webapp.home.newcomer': '초보자 펀드',
  'webapp.home.xternalWeb': '외부 페이지',
  'zorbHome.userMenu.myEarn': '내 수익',
} satisfies Record<keyof typeof chinese, string>

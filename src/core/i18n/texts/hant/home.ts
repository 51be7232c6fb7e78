import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.banner.return': '挖礦返還',
  'webapp.home.banner.today': '今日分配',
  'webapp.home.banner.yesterday': '昨日分配',
  'webapp.home.broadcasts.network': '公告',
  'webapp.home.digInfo.digInfo1': '挖礦說明',
  'webapp.home.newcomer': '新手理財',
  'webapp.home.xternalWeb': '外部網頁',
  'zorbHome.userMenu.myEarn': '我的收益',
} satisfies Record<keyof typeof chinese, string>

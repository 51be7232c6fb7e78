import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.banner.return': 'マイニング還元',
  'webapp.home.banner.today': '今日の分配',
  'webapp.home.banner.yesterday': '昨日の分配',
  'webapp.home.broadcasts.network': 'お知らせ',
  'webapp.home.digInfo.digInfo1': 'マイニングについて',
  'webapp.home.newcomer': 'はじめてのファンド',
  'webapp.home.xternalWeb': '外部ページ',
  'zorbHome.userMenu.myEarn': '収益',
} satisfies Record<keyof typeof chinese, string>

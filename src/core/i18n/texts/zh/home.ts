export const home = {
  'webapp.home.banner.return': '挖矿返还',
  'webapp.home.banner.today': '今日分配',
  'webapp.home.banner.yesterday': '昨日分配',
  'webapp.home.broadcasts.network': '公告',
  'webapp.home.digInfo.digInfo1': '挖矿说明',
  'webapp.home.newcomer': '新手理财',
  'webapp.home.xternalWeb': '外部网页',
  'zorbHome.userMenu.myEarn': '我的收益',
} as const

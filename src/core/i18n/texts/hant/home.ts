import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.clickGoMining': '去挖礦',
  'webapp.home.directEnter': '在電腦上交易',
  'webapp.home.gameArea': '競猜專區',
  'webapp.home.getMiningEarn': '每筆成交都計入挖礦收益',
  'webapp.home.guess': '猜漲跌',
  'webapp.home.manageMoneyIsMining': '理財<b>就是</b>挖礦',
  'webapp.home.miningEarn': '交易挖礦',
  'webapp.home.miningTips': '挖礦說明',
  'webapp.home.scramble': '爭分奪秒',
  'zorbHome.aboutUs': '關於我們',
  'zorbHome.allocationLastDay': '昨日平台收入',
  'zorbHome.allocationToday': '今日平台收入',
  'zorbHome.miningLastDay': '昨日挖礦',
} satisfies Record<keyof typeof chinese, string>

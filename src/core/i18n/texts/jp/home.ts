import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.clickGoMining': '取引する',
  'webapp.home.directEnter': 'PCで取引',
  'webapp.home.gameArea': '値動き予想',
  'webapp.home.getMiningEarn': '約定するたびにマイニング報酬がつきます',
  'webapp.home.guess': '上がる？下がる？',
  'webapp.home.manageMoneyIsMining': 'ファンドも<b>マイニング</b>',
  'webapp.home.miningEarn': '取引マイニング',
  'webapp.home.miningTips': 'しくみ',
  'webapp.home.scramble': '一秒を争う',
  'zorbHome.aboutUs': '私たちについて',
  'zorbHome.allocationLastDay': '昨日のプラットフォーム収入',
  'zorbHome.allocationToday': '今日のプラットフォーム収入',
  'zorbHome.miningLastDay': '昨日のマイニング',
} satisfies Record<keyof typeof chinese, string>

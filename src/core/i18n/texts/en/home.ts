import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.clickGoMining': 'Start trading',
  'webapp.home.directEnter': 'Trade on a computer',
  'webapp.home.gameArea': 'Price game',
  'webapp.home.getMiningEarn': 'Every filled order earns a mining reward',
  'webapp.home.guess': 'Up or down?',
  'webapp.home.manageMoneyIsMining': 'Funds <b>mine</b>, too',
  'webapp.home.miningEarn': 'Trade mining',
  'webapp.home.miningTips': 'How it works',
  'webapp.home.scramble': 'Every second counts',
  'zorbHome.aboutUs': 'About us',
  'zorbHome.allocationLastDay': 'Platform income yesterday',
  'zorbHome.allocationToday': 'Platform income today',
  'zorbHome.miningLastDay': 'Yesterday’s mining',
} satisfies Record<keyof typeof chinese, string>

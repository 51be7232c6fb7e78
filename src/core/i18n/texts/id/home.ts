import type { home as chinese } from '../zh/home'

export const home = {
  'webapp.home.clickGoMining': 'Mulai trading',
  'webapp.home.directEnter': 'Trading di komputer',
  'webapp.home.gameArea': 'Tebak harga',
  'webapp.home.getMiningEarn': 'Setiap order yang terisi memberi imbalan mining',
  'webapp.home.guess': 'Naik atau turun?',
  'webapp.home.manageMoneyIsMining': 'Investasi <b>juga</b> menambang',
  'webapp.home.miningEarn': 'Mining lewat trading',
  'webapp.home.miningTips': 'Cara kerjanya',
  'webapp.home.scramble': 'Setiap detik berarti',
  'zorbHome.aboutUs': 'Tentang kami',
  'zorbHome.allocationLastDay': 'Pendapatan platform kemarin',
  'zorbHome.allocationToday': 'Pendapatan platform hari ini',
  'zorbHome.miningLastDay': 'Mining kemarin',
} satisfies Record<keyof typeof chinese, string>

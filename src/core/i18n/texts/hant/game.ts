import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.game.financeRecord': '資金記錄',
  'webapp.game.historyRecord': '歷史記錄',
  'webapp.game.rules': '規則',
  'webapp.game.title': '漲跌競猜',
  'webapp.gameWallet.gameWallet': '遊戲錢包',
} satisfies Record<keyof typeof chinese, string>

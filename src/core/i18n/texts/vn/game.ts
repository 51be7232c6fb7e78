import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.game.financeRecord': 'Sao kê',
  'webapp.game.historyRecord': 'Lịch sử',
  'webapp.game.rules': 'Luật chơi',
  'webapp.game.title': 'Đoán tăng giảm',
  'webapp.gameWallet.gameWallet': 'Ví trò chơi',
} satisfies Record<keyof typeof chinese, string>

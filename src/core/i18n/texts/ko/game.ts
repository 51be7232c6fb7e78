import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.game.financeRecord': '자금 내역',
  'webapp.game.historyRecord': '기록',
  'webapp.game.rules': '규칙',
  'webapp.game.title': '상승·하락 맞히기',
  'webapp.gameWallet.gameWallet': '게임 지갑',
} satisfies Record<keyof typeof chinese, string>

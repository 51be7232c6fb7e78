import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.game.financeRecord': '資金履歴',
  'webapp.game.historyRecord': '履歴',
  'webapp.game.rules': 'ルール',
  'webapp.game.title': '上がる？下がる？',
  'webapp.gameWallet.gameWallet': 'ゲームウォレット',
} satisfies Record<keyof typeof chinese, string>

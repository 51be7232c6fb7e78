import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.game.financeRecord': 'Ledger',
  'webapp.game.historyRecord': 'History',
  'webapp.game.rules': 'Rules',
  'webapp.game.title': 'Up or down',
  'webapp.gameWallet.gameWallet': 'Game wallet',
} satisfies Record<keyof typeof chinese, string>

import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.game.financeRecord': 'Riwayat dana',
  'webapp.game.historyRecord': 'Riwayat',
  'webapp.game.rules': 'Aturan',
  'webapp.game.title': 'Tebak naik turun',
  'webapp.gameWallet.gameWallet': 'Dompet game',
} satisfies Record<keyof typeof chinese, string>

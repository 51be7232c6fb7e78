import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.dui': 'ke',
  'webapp.account.flash.flashExchange': 'Tukar kilat',
  'webapp.account.flash.symbol': 'Koin',
  'webapp.account.flash.tip8': 'Penukaran dilakukan segera setelah pembayaran dan tidak dapat dibatalkan',
} satisfies Record<keyof typeof chinese, string>

import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.dui': 'to',
  'webapp.account.flash.flashExchange': 'Flash exchange',
  'webapp.account.flash.symbol': 'Coin',
  'webapp.account.flash.tip8': 'The exchange is made at once after payment and cannot be undone',
} satisfies Record<keyof typeof chinese, string>

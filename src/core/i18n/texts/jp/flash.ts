import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.dui': '→',
  'webapp.account.flash.flashExchange': 'フラッシュ交換',
  'webapp.account.flash.symbol': '通貨',
  'webapp.account.flash.tip8': '支払い後すぐに交換され、取り消せません',
} satisfies Record<keyof typeof chinese, string>

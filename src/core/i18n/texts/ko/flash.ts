import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.dui': '→',
  'webapp.account.flash.flashExchange': '플래시 교환',
  'webapp.account.flash.symbol': '코인',
  'webapp.account.flash.tip8': '결제 후 즉시 교환되며 취소할 수 없습니다',
} satisfies Record<keyof typeof chinese, string>

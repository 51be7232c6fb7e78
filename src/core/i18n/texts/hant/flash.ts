import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.dui': '兌',
  'webapp.account.flash.flashExchange': '閃兌',
  'webapp.account.flash.symbol': '幣種',
  'webapp.account.flash.tip8': '閃兌支付後立即兌換，無法撤回',
} satisfies Record<keyof typeof chinese, string>

export const flash = {
  'webapp.account.flash.dui': '兑',
  'webapp.account.flash.flashExchange': '闪兑',
  'webapp.account.flash.symbol': '币种',
  'webapp.account.flash.tip8': '闪兑支付后立即兑换，无法撤回',
} as const

import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.deposit': '充值',
  'webapp.account.flash.financialRecord': '資金記錄',
  'webapp.account.flash.flashExchange': '閃兌',
  'webapp.account.flash.flashWallet': '閃兌錢包',
  'webapp.account.flash.symbol': '幣種',
  'webapp.account.flash.tip8': '閃兌支付後立即兌換，無法撤回',
  'webapp.account.flash.withdraw': '提現',
  'webapp.zdvDividend.buy': '購買',
  'webapp.zdvDividend.buyDividend': '購買分紅',
  'webapp.zdvDividend.financialRecord': '資金記錄',
  'webapp.zdvDividend.fundsAgreement': '分紅須知',
  'webapp.zdvDividend.myOrder': '我的訂單',
  'webapp.zdvDividend.zdvDividend': '分紅錢包',
} satisfies Record<keyof typeof chinese, string>

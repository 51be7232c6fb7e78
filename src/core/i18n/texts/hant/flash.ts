import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.address': '地址',
  'webapp.account.flash.cancel': '取消',
  'webapp.account.flash.confirm': '確認',
  'webapp.account.flash.dui': '兌',
  'webapp.account.flash.error1': '最小提現數量為 ',
  'webapp.account.flash.error2': '請輸入提現地址',
  'webapp.account.flash.error3': '餘額不足',
  'webapp.account.flash.error4': '請輸入正確的數量，最多五位小數',
  'webapp.account.flash.flashExchange': '閃兌',
  'webapp.account.flash.handlingFee': '手續費',
  'webapp.account.flash.jin_e': '數量',
  'webapp.account.flash.success': '提現申請已提交',
  'webapp.account.flash.symbol': '幣種',
  'webapp.account.flash.tip4s': '暫無充值地址',
  'webapp.account.flash.tip8': '閃兌支付後立即兌換，無法撤回',
  'webapp.account.flash.title': '確認提現',
  'webapp.account.flash.to': '提現地址',
  'webapp.account.flash.widthDrawAmount': '提現數量',
} satisfies Record<keyof typeof chinese, string>

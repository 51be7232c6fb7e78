import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.address': 'アドレス',
  'webapp.account.flash.cancel': 'キャンセル',
  'webapp.account.flash.confirm': '確認',
  'webapp.account.flash.dui': '→',
  'webapp.account.flash.error1': '最低出金数量：',
  'webapp.account.flash.error2': '出金先のアドレスを入力してください',
  'webapp.account.flash.error3': '残高が足りません',
  'webapp.account.flash.error4': '小数点以下5桁までの数を入力してください',
  'webapp.account.flash.flashExchange': 'フラッシュ交換',
  'webapp.account.flash.handlingFee': '手数料',
  'webapp.account.flash.jin_e': '数量',
  'webapp.account.flash.success': '出金を申請しました',
  'webapp.account.flash.symbol': '通貨',
  'webapp.account.flash.tip4s': '入金アドレスはまだありません',
  'webapp.account.flash.tip8': '支払い後すぐに交換され、取り消せません',
  'webapp.account.flash.title': '出金の確認',
  'webapp.account.flash.to': '出金先アドレス',
  'webapp.account.flash.widthDrawAmount': '出金数量',
} satisfies Record<keyof typeof chinese, string>

import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.deposit': '入金',
  'webapp.account.flash.financialRecord': '資金履歴',
  'webapp.account.flash.flashExchange': 'フラッシュ交換',
  'webapp.account.flash.flashWallet': 'フラッシュ交換ウォレット',
  'webapp.account.flash.symbol': '通貨',
  'webapp.account.flash.tip8': '支払い後すぐに交換され、取り消せません',
  'webapp.account.flash.withdraw': '出金',
  'webapp.zdvDividend.buy': '購入',
  'webapp.zdvDividend.buyDividend': '配当商品を購入',
  'webapp.zdvDividend.financialRecord': '資金履歴',
  'webapp.zdvDividend.fundsAgreement': '配当の注意事項',
  'webapp.zdvDividend.myOrder': '自分の注文',
  'webapp.zdvDividend.zdvDividend': '配当ウォレット',
} satisfies Record<keyof typeof chinese, string>

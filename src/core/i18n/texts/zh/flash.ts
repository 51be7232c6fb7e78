export const flash = {
  'webapp.account.flash.deposit': '充值',
  'webapp.account.flash.financialRecord': '资金记录',
  'webapp.account.flash.flashWallet': '闪兑钱包',
  'webapp.account.flash.withdraw': '提现',
  'webapp.zdvDividend.buy': '购买',
  'webapp.zdvDividend.buyDividend': '购买分红',
  'webapp.zdvDividend.financialRecord': '资金记录',
  'webapp.zdvDividend.fundsAgreement': '分红须知',
  'webapp.zdvDividend.myOrder': '我的订单',
  'webapp.zdvDividend.zdvDividend': '分红钱包',
} as const

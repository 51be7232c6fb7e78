export const fund = {
  'webapp.home.newComer.btn3': '资金明细',
  'webapp.home.newComer.btn4': '购买理财',
  'webapp.home.newComer.btn5': '我的订单',
  'webapp.home.newComer.buyMining': '购买理财',
  'webapp.home.newComer.fundsAgreement': '理财须知',
  'zorbFunds.assetsAgreementTitle': '资产协议',
  'zorbFunds.lockWallet': '锁仓',
} as const

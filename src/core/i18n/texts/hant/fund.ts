import type { fund as chinese } from '../zh/fund'

export const fund = {
  'webapp.home.newComer.btn3': '資金明細',
  'webapp.home.newComer.btn4': '購買理財',
  'webapp.home.newComer.btn5': '我的訂單',
  'webapp.home.newComer.buyMining': '購買理財',
  'webapp.home.newComer.fundsAgreement': '理財須知',
  'zorbFunds.assetsAgreementTitle': '資產協議',
  'zorbFunds.lockWallet': '鎖倉',
} satisfies Record<keyof typeof chinese, string>

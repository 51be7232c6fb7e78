import type { fund as chinese } from '../zh/fund'

export const fund = {
  'webapp.home.newComer.btn3': '資金明細',
  'webapp.home.newComer.btn4': 'ファンドを購入',
  'webapp.home.newComer.btn5': '自分の注文',
  'webapp.home.newComer.buyMining': 'ファンドを購入',
  'webapp.home.newComer.fundsAgreement': 'ファンドの注意事項',
  'zorbFunds.assetsAgreementTitle': '資産に関する契約',
  'zorbFunds.lockWallet': 'ロック',
} satisfies Record<keyof typeof chinese, string>

import type { fund as chinese } from '../zh/fund'

export const fund = {
  'webapp.home.newComer.btn3': '자금 내역',
  'webapp.home.newComer.btn4': '펀드 구매',
  'webapp.home.newComer.btn5': '내 주문',
  'webapp.home.newComer.buyMining': '펀드 구매',
  'webapp.home.newComer.fundsAgreement': '펀드 유의사항',
  'zorbFunds.assetsAgreementTitle': '자산 약관',
  'zorbFunds.lockWallet': '락업',
} satisfies Record<keyof typeof chinese, string>

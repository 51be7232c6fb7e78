import type { fund as chinese } from '../zh/fund'

export const fund = {
  'webapp.home.newComer.btn3': 'Sao kê',
  'webapp.home.newComer.btn4': 'Mua quỹ',
  'webapp.home.newComer.btn5': 'Lệnh của tôi',
  'webapp.home.newComer.buyMining': 'Mua quỹ',
  'webapp.home.newComer.fundsAgreement': 'Lưu ý về quỹ',
  'zorbFunds.assetsAgreementTitle': 'Thỏa thuận tài sản',
  'zorbFunds.lockWallet': 'Khóa',
} satisfies Record<keyof typeof chinese, string>

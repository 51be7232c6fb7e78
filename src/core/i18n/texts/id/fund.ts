import type { fund as chinese } from '../zh/fund'

export const fund = {
  'webapp.home.newComer.btn3': 'Riwayat dana',
  'webapp.home.newComer.btn4': 'Beli dana',
  'webapp.home.newComer.btn5': 'Order saya',
  'webapp.home.newComer.buyMining': 'Beli dana',
  'webapp.home.newComer.fundsAgreement': 'Catatan dana',
  'zorbFunds.assetsAgreementTitle': 'Perjanjian aset',
  'zorbFunds.lockWallet': 'Terkunci',
} satisfies Record<keyof typeof chinese, string>

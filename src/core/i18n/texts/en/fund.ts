import type { fund as chinese } from '../zh/fund'

export const fund = {
  'webapp.home.newComer.btn3': 'Ledger',
  'webapp.home.newComer.btn4': 'Buy funds',
  'webapp.home.newComer.btn5': 'My orders',
  'webapp.home.newComer.buyMining': 'Buy funds',
  'webapp.home.newComer.fundsAgreement': 'Fund notes',
  'zorbFunds.assetsAgreementTitle': 'Asset agreement',
  'zorbFunds.lockWallet': 'Locked',
} satisfies Record<keyof typeof chinese, string>

import type { riskTip as chinese } from '../zh/riskTip'

export const riskTip = {
  'zorbFunds.fundsAgreement1':
    'Please read these notes before you buy. The products are not deposits at a bank: neither your money nor a return is guaranteed.',
  'zorbFunds.fundsAgreement2':
    'The rates on the product pages describe the products. What an order has really earned stands in the order.',
  'zorbFunds.fundsAgreement3':
    'Earnings are counted and paid in digital assets. Their prices can change a great deal, and what you hold may be worth less in ordinary money.',
  'zorbFunds.fundsAgreement4':
    'You usually cannot take your money out of a product with a fixed term before the term ends. Early redemption is possible only where the order offers it.',
  'zorbFunds.fundsAgreement5': 'Invest only what you will not need for the whole term.',
  'zorbFunds.fundsAgreement6':
    'A deposit is a payment on the blockchain. Once confirmed, it cannot be undone. Check the asset and the amount before you pay.',
  'zorbFunds.fundsAgreement7':
    'Withdrawals and pledges are processed by the service. The state of the network can affect how long this takes.',
  'zorbFunds.fundsAgreement8':
    'Maintenance, a busy network and other faults can delay deposits, purchases and redemptions.',
  'zorbFunds.fundsAgreement9':
    'Keep your password and your private keys safe. Anyone who has them can spend your assets, and they cannot be recovered if you lose them.',
  'zorbFunds.fundsAgreement10':
    'The terms of the products may change. The product pages and the announcements apply. If anything is unclear to you, do not buy yet.',
} satisfies Record<keyof typeof chinese, string>

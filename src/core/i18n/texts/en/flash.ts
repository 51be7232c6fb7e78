import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.deposit': 'Deposit',
  'webapp.account.flash.financialRecord': 'Ledger',
  'webapp.account.flash.flashExchange': 'Flash exchange',
  'webapp.account.flash.flashWallet': 'Flash exchange wallet',
  'webapp.account.flash.symbol': 'Coin',
  'webapp.account.flash.tip8': 'The exchange is made at once after payment and cannot be undone',
  'webapp.account.flash.withdraw': 'Withdraw',
  'webapp.zdvDividend.buy': 'Buy',
  'webapp.zdvDividend.buyDividend': 'Buy dividends',
  'webapp.zdvDividend.financialRecord': 'Ledger',
  'webapp.zdvDividend.fundsAgreement': 'Dividend notes',
  'webapp.zdvDividend.myOrder': 'My orders',
  'webapp.zdvDividend.zdvDividend': 'Dividend wallet',
} satisfies Record<keyof typeof chinese, string>

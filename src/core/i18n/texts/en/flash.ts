import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.address': 'Address',
  'webapp.account.flash.cancel': 'Cancel',
  'webapp.account.flash.confirm': 'Confirm',
  'webapp.account.flash.dui': 'to',
  'webapp.account.flash.error1': 'The smallest withdrawal is ',
  'webapp.account.flash.error2': 'Enter the address to send to',
  'webapp.account.flash.error3': 'Not enough balance',
  'webapp.account.flash.error4': 'Enter a number with at most five decimals',
  'webapp.account.flash.flashExchange': 'Flash exchange',
  'webapp.account.flash.handlingFee': 'Fee',
  'webapp.account.flash.jin_e': 'Amount',
  'webapp.account.flash.success': 'Your withdrawal is on its way',
  'webapp.account.flash.symbol': 'Coin',
  'webapp.account.flash.tip4s': 'There is no deposit address yet',
  'webapp.account.flash.tip8': 'The exchange is made at once after payment and cannot be undone',
  'webapp.account.flash.title': 'Confirm the withdrawal',
  'webapp.account.flash.to': 'Withdrawal address',
  'webapp.account.flash.widthDrawAmount': 'Amount',
} satisfies Record<keyof typeof chinese, string>

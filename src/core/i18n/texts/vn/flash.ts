import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.deposit': 'Nạp',
  'webapp.account.flash.financialRecord': 'Sao kê',
  'webapp.account.flash.flashExchange': 'Đổi nhanh',
  'webapp.account.flash.flashWallet': 'Ví đổi nhanh',
  'webapp.account.flash.symbol': 'Đồng tiền',
  'webapp.account.flash.tip8': 'Sau khi thanh toán, giao dịch đổi được thực hiện ngay và không thể hoàn tác',
  'webapp.account.flash.withdraw': 'Rút',
  'webapp.zdvDividend.buy': 'Mua',
  'webapp.zdvDividend.buyDividend': 'Mua cổ tức',
  'webapp.zdvDividend.financialRecord': 'Sao kê',
  'webapp.zdvDividend.fundsAgreement': 'Lưu ý về cổ tức',
  'webapp.zdvDividend.myOrder': 'Lệnh của tôi',
  'webapp.zdvDividend.zdvDividend': 'Ví cổ tức',
} satisfies Record<keyof typeof chinese, string>

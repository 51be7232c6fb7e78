import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.dui': 'sang',
  'webapp.account.flash.flashExchange': 'Đổi nhanh',
  'webapp.account.flash.symbol': 'Đồng tiền',
  'webapp.account.flash.tip8': 'Sau khi thanh toán, giao dịch đổi được thực hiện ngay và không thể hoàn tác',
} satisfies Record<keyof typeof chinese, string>

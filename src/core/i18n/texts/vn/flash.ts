import type { flash as chinese } from '../zh/flash'

export const flash = {
  'webapp.account.flash.address': 'Địa chỉ',
  'webapp.account.flash.cancel': 'Hủy',
  'webapp.account.flash.confirm': 'Xác nhận',
  'webapp.account.flash.dui': 'sang',
  'webapp.account.flash.error1': 'Số lượng rút tối thiểu là ',
  'webapp.account.flash.error2': 'Nhập địa chỉ rút',
  'webapp.account.flash.error3': 'Số dư không đủ',
  'webapp.account.flash.error4': 'Nhập số có tối đa năm chữ số thập phân',
  'webapp.account.flash.flashExchange': 'Đổi nhanh',
  'webapp.account.flash.handlingFee': 'Phí',
  'webapp.account.flash.jin_e': 'Số lượng',
  'webapp.account.flash.success': 'Đã gửi yêu cầu rút',
  'webapp.account.flash.symbol': 'Đồng tiền',
  'webapp.account.flash.tip4s': 'Chưa có địa chỉ nạp',
  'webapp.account.flash.tip8': 'Sau khi thanh toán, giao dịch đổi được thực hiện ngay và không thể hoàn tác',
  'webapp.account.flash.title': 'Xác nhận rút',
  'webapp.account.flash.to': 'Địa chỉ rút',
  'webapp.account.flash.widthDrawAmount': 'Số lượng rút',
} satisfies Record<keyof typeof chinese, string>

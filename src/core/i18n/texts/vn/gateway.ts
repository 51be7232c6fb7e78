import type { gateway as chinese } from '../zh/gateway'

export const gateway = {
  'gateway.copy_failed': 'Không sao chép được. Hãy nhấn giữ địa chỉ để sao chép.',
  'gateway.deposit_address': 'Địa chỉ nạp',
  'gateway.deposit_closed': 'Đang tạm ngừng nạp',
  'gateway.withdraw_closed': 'Đang tạm ngừng rút',
  'webapp.wallet.amount': 'Số lượng',
  'webapp.wallet.copy': 'Sao chép',
  'webapp.wallet.createTime': 'Thời gian tạo',
  'webapp.wallet.currency2': 'Coin',
  'webapp.wallet.detail6': 'Địa chỉ này chỉ nhận {coinType}. Tài sản khác gửi vào đây sẽ bị mất.',
  'webapp.wallet.detail7': 'Tiền nạp sẽ vào tài khoản sau khi mạng xác nhận. Vui lòng chờ.',
  'webapp.wallet.detail8':
    'Số lượng nạp tối thiểu là <strong>{rechargeMinAmount} {coinType}</strong>. Ít hơn mức này sẽ không được ghi có.',
  'webapp.wallet.detail9': 'Địa chỉ nạp hiếm khi thay đổi. Nếu thay đổi, chúng tôi sẽ thông báo.',
  'webapp.wallet.detail10': 'Lưu ý',
  'webapp.wallet.no_balance': 'Số dư không đủ',
  'webapp.wallet.no_support': 'Coin này chưa được hỗ trợ',
  'webapp.wallet.status': 'Trạng thái',
  'webapp.wallet.tab1': 'Coin',
  'webapp.wallet.tab2': 'Lịch sử nạp',
  'webapp.wallet.tab3': 'Lịch sử rút',
} satisfies Record<keyof typeof chinese, string>

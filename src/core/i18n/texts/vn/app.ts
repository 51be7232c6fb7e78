import type { app as chinese } from '../zh/app'

export const app = {
  'app.back': 'Quay lại',
  'app.bad_address_part': 'Không thể dùng “{part}” làm tên. Vui lòng kiểm tra lại nội dung đã nhập.',
  'app.close': 'Đóng',
  'app.delete_item': 'Xóa “{name}”',
  'app.empty': 'Chưa có dữ liệu',
  'app.language_unavailable': 'Không tải được ngôn ngữ này. Hãy kiểm tra kết nối rồi thử lại.',
  'app.load_again': 'Tải lại',
  'app.load_failed': 'Không tải được. Hãy kiểm tra kết nối rồi thử lại.',
  'app.loading': 'Đang tải',
  'app.network_error': 'Mạng đang gặp lỗi. Vui lòng thử lại sau.',
  'app.network_error_reason':
    'Nguyên nhân có thể: mạng bạn đang dùng không truy cập được máy chủ. Hãy đổi sang mạng khác rồi thử lại.',
  'app.no_price': 'không có',
  'app.service_unreachable': 'Không kết nối được với máy chủ. Hãy kiểm tra kết nối rồi thử lại.',
  'app.service_unreadable': 'Không đọc được phản hồi của máy chủ. Vui lòng thử lại sau.',
  'app.storage_full': 'Bộ nhớ đã đầy nên không lưu được. Hãy giải phóng dung lượng rồi thử lại.',
  'app.storage_missing':
    'Trình duyệt không cho phép ứng dụng lưu dữ liệu. Hãy cho phép trong phần cài đặt của trình duyệt rồi mở lại ứng dụng.',
  'app.support_chat': 'Trò chuyện hỗ trợ',
  'app.version_address': 'Địa chỉ tải xuống',
  'app.version_copy_failed': 'Không thể tự động sao chép. Hãy chọn địa chỉ, sao chép rồi mở trong trình duyệt.',
  'app.version_number': 'Phiên bản: {version}',
  'app.version_open_address': 'Hãy mở địa chỉ tải xuống đã sao chép trong trình duyệt',
  'app.version_title': 'Phiên bản mới',
  'app.version_update': 'Cập nhật',
  btn_cancel: 'hủy bỏ',
  btn_ok: 'xác nhận',
  'settings.connection_error':
    'Không thể kết nối tới nút {url}. Ứng dụng đang tự động thử lại. Vui lòng kiểm tra mạng.',
  'webapp.navigation.home': 'Trang chủ',
  'webapp.navigation.investment': 'Đầu tư',
  'webapp.navigation.mine': 'Tài khoản',
  'webapp.navigation.trade': 'Giao dịch',
  'webapp.navigation.wallet': 'Ví',
  'webapp.setting.changeApi': 'Đổi nút mạng',
} satisfies Record<keyof typeof chinese, string>

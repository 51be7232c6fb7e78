import type { keys as chinese } from '../zh/keys'

export const keys = {
  'keys.lack_account':
    'Bản sao lưu này không mở được {account}: ví không có khóa hiện tại của tài khoản đó. Hãy cất giữ cả mật khẩu của tài khoản.',
  'keys.new_backup': 'Tạo bản sao lưu mới ngay bây giờ?',
  'keys.old_void': 'Mật khẩu cũ và các bản sao lưu trước đây không còn mở được {account}.',
  'keys.open_none':
    'Hiện không có tài khoản nào mở được bằng khóa trong bản sao lưu này. Nếu mật khẩu tài khoản đã được đổi sau khi sao lưu, hãy đăng nhập bằng mật khẩu mới.',
  'keys.opens': 'Tài khoản mở được: {accounts}',
  'keys.password_note':
    'Ví {wallet} có khóa của {account}. Để lưu cả khóa mới vào ví, hãy nhập mật khẩu ví khi được hỏi.',
  'keys.waiting': 'Chưa nhập khóa nào. Để nhập tất cả, hãy chỉ để lại một khóa ở đây rồi xác nhận lại.',
  wallet_backupDescription:
    'Nhấn nút bên dưới để tạo tệp sao lưu có đuôi .bin. Tệp được mã hóa bằng mật khẩu ví và chứa mọi khóa riêng trong ví này. Bạn có thể dùng tệp để khôi phục ví hoặc chuyển ví sang máy tính hay trình duyệt khác.',
  wallet_importBackup_invalidFormat: 'Nội dung tệp không đúng định dạng',
  wallet_importBackup_name: 'Tên ví',
  wallet_importBackup_name_ph: 'Nhập tên ví mới',
  wallet_importBackup_ok: 'Khôi phục',
  wallet_importBackup_reset: 'Đặt lại',
  wallet_importBackup_success: 'nhập khẩu thành công {name}',
  wallet_importBackupDes: 'Chọn tệp .bin đã sao lưu trước đó để khôi phục ví.',
  wallet_selectFile: 'Chọn tệp ví',
} satisfies Record<keyof typeof chinese, string>

import type { riskTip as chinese } from '../zh/riskTip'

export const riskTip = {
  'zorbFunds.fundsAgreement1':
    'Vui lòng đọc kỹ các lưu ý này trước khi mua. Sản phẩm không phải là tiền gửi ngân hàng: cả vốn và lãi đều không được bảo đảm.',
  'zorbFunds.fundsAgreement2':
    'Lợi suất trên trang sản phẩm chỉ để mô tả sản phẩm. Lãi thực tế được ghi trong lệnh của bạn.',
  'zorbFunds.fundsAgreement3':
    'Lãi được tính và trả bằng tài sản số. Giá của chúng có thể biến động mạnh, và giá trị quy ra tiền thông thường có thể giảm.',
  'zorbFunds.fundsAgreement4':
    'Với sản phẩm có kỳ hạn, thông thường bạn không thể rút tiền trước khi đáo hạn. Chỉ có thể rút vốn sớm khi lệnh hiển thị nút này.',
  'zorbFunds.fundsAgreement5': 'Chỉ đầu tư phần tài sản mà bạn không cần dùng trong suốt kỳ hạn.',
  'zorbFunds.fundsAgreement6':
    'Nạp là một giao dịch trên blockchain và không thể hủy sau khi đã xác nhận. Hãy kiểm tra loại tiền và số lượng trước khi trả.',
  'zorbFunds.fundsAgreement7':
    'Yêu cầu rút và thế chấp do dịch vụ xử lý. Thời gian xử lý có thể phụ thuộc vào tình trạng mạng.',
  'zorbFunds.fundsAgreement8': 'Bảo trì, mạng tắc nghẽn hoặc sự cố khác có thể làm chậm việc nạp, mua và rút vốn.',
  'zorbFunds.fundsAgreement9':
    'Hãy giữ an toàn mật khẩu và khóa riêng. Bất kỳ ai có chúng đều dùng được tài sản của bạn, và nếu mất thì không thể khôi phục.',
  'zorbFunds.fundsAgreement10':
    'Điều kiện sản phẩm có thể thay đổi, theo trang sản phẩm và thông báo. Nếu còn điều gì chưa rõ, xin đừng mua vội.',
} satisfies Record<keyof typeof chinese, string>

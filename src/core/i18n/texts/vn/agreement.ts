import type { agreement as chinese } from '../zh/agreement'

export const agreement = {
  'zorbFunds.assetsAgreement1':
    'Thỏa thuận này là giữa bạn và dịch vụ vận hành các sản phẩm (“dịch vụ”). Thỏa thuận áp dụng cho tài khoản sản phẩm của bạn và mọi thứ bạn mua bằng tài khoản đó.',
  'zorbFunds.assetsAgreement2':
    'Khi đánh dấu “Tôi đã đọc” và gửi lệnh mua, bạn đồng ý với thỏa thuận này. Nếu không đồng ý, xin đừng mua.',
  'zorbFunds.assetsAgreement3': '1. Tài khoản',
  'zorbFunds.assetsAgreement4': 'Tài khoản sản phẩm do dịch vụ quản lý và tách biệt với tài khoản blockchain của bạn.',
  'zorbFunds.assetsAgreement5':
    'Tài khoản sản phẩm thuộc về tài khoản blockchain mà bạn dùng để đăng nhập và không thể chuyển cho người khác.',
  'zorbFunds.assetsAgreement6':
    'Bạn xác nhận mình có quyền sử dụng tài sản nạp vào, và pháp luật nơi bạn sống cho phép mua các sản phẩm như vậy.',
  'zorbFunds.assetsAgreement7':
    'Hãy giữ an toàn mật khẩu, khóa riêng và mã xác minh. Mọi thao tác thực hiện bằng chúng được coi là của chính bạn.',
  'zorbFunds.assetsAgreement8': '2. Nạp',
  'zorbFunds.assetsAgreement9':
    'Nạp là giao dịch chuyển từ tài khoản blockchain của bạn đến tài khoản của dịch vụ. Phí mạng hiển thị trước khi bạn xác nhận.',
  'zorbFunds.assetsAgreement10':
    'Sau khi giao dịch được xác nhận, dịch vụ ghi số lượng đó vào tài khoản sản phẩm của bạn.',
  'zorbFunds.assetsAgreement11': 'Tài khoản sản phẩm chỉ nhận các tài sản được liệt kê trong cửa sổ nạp.',
  'zorbFunds.assetsAgreement12': 'Giao dịch đã ghi vào blockchain thì không thể hủy.',
  'zorbFunds.assetsAgreement13': '3. Mua',
  'zorbFunds.assetsAgreement14':
    'Lợi suất, số lượng tối thiểu và kỳ hạn của từng sản phẩm hiển thị trên trang sản phẩm.',
  'zorbFunds.assetsAgreement15': 'Số lượng mua phải là bội số của 100 và không thấp hơn mức tối thiểu.',
  'zorbFunds.assetsAgreement16': 'Mỗi lần mua tạo ra một lệnh, và số lượng đó được trừ khỏi số dư tài khoản sản phẩm.',
  'zorbFunds.assetsAgreement17':
    'Một số sản phẩm cũng có thể mua bằng tài sản bị khóa. Trang mua liệt kê các tài sản có thể dùng.',
  'zorbFunds.assetsAgreement18': '4. Lãi',
  'zorbFunds.assetsAgreement19': 'Dịch vụ tính lãi theo điều kiện của sản phẩm và ghi vào lệnh.',
  'zorbFunds.assetsAgreement20': 'Lợi suất trên trang sản phẩm không phải là cam kết về lãi.',
  'zorbFunds.assetsAgreement21': 'Bạn có thể xem số lãi của một lệnh trên trang lệnh bất cứ lúc nào.',
  'zorbFunds.assetsAgreement22': '5. Rút vốn',
  'zorbFunds.assetsAgreement23': 'Sản phẩm không kỳ hạn có thể rút vốn bất cứ lúc nào.',
  'zorbFunds.assetsAgreement24':
    'Sản phẩm có kỳ hạn được rút vốn khi đáo hạn. Nếu lệnh cho phép rút vốn sớm, bạn có thể rút trước đó.',
  'zorbFunds.assetsAgreement25': 'Sau khi rút vốn, cả vốn và lãi được ghi vào tài khoản sản phẩm của bạn.',
  'zorbFunds.assetsAgreement26': '6. Thế chấp',
  'zorbFunds.assetsAgreement27':
    'Bạn có thể thế chấp các lệnh được liệt kê trên trang thế chấp cho dịch vụ, rồi yêu cầu trả lại sau.',
  'zorbFunds.assetsAgreement28': 'Mọi yêu cầu đều do dịch vụ xét duyệt. Trang thế chấp hiển thị tình trạng xét duyệt.',
  'zorbFunds.assetsAgreement29': '7. Rút tiền',
  'zorbFunds.assetsAgreement30':
    'Bạn có thể yêu cầu trả số dư khả dụng của tài khoản sản phẩm về tài khoản blockchain của mình.',
  'zorbFunds.assetsAgreement31':
    'Sau khi chấp nhận yêu cầu, dịch vụ sẽ trả vào tài khoản của bạn. Khi mạng tắc nghẽn, tiền có thể đến chậm hơn.',
  'zorbFunds.assetsAgreement32': '8. Điều khoản khác',
  'zorbFunds.assetsAgreement33':
    'Bảo trì, sự cố mạng và các sự kiện ngoài tầm kiểm soát của dịch vụ có thể làm gián đoạn dịch vụ.',
  'zorbFunds.assetsAgreement34': 'Sản phẩm và thỏa thuận này có thể thay đổi, theo thông báo.',
  'zorbFunds.assetsAgreement35': 'Sao kê hiển thị mọi thay đổi của tài khoản sản phẩm.',
  'zorbFunds.assetsAgreement36': 'Nếu bạn cho rằng một mục ghi sai, hãy liên hệ bộ phận hỗ trợ và cung cấp mã lệnh.',
  'zorbFunds.assetsAgreement37': 'Nếu một phần của thỏa thuận này không có hiệu lực, các phần còn lại vẫn có hiệu lực.',
} satisfies Record<keyof typeof chinese, string>

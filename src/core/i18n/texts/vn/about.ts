import type { about as chinese } from '../zh/about'

export const about = {
  'webapp.account.aboutUs.advantage': 'Điều bảo vệ bạn',
  'webapp.account.aboutUs.advantage1': 'Xác nhận trước khi trả',
  'webapp.account.aboutUs.advantage2': 'Phí hiện trước',
  'webapp.account.aboutUs.advantage3': 'Tự động khóa',
  'webapp.account.aboutUs.advantage4': 'Sao lưu mã hóa',
  'webapp.account.aboutUs.advantage5': 'Giá trực tiếp',
  'webapp.account.aboutUs.advantage6': 'Tự đổi nút mạng',
  'webapp.account.aboutUs.characteristic': 'Đặc điểm',
  'webapp.account.aboutUs.characteristic1': 'Khóa chỉ ở điện thoại',
  'webapp.account.aboutUs.characteristic2': 'Khớp lệnh trên chuỗi',
  'webapp.account.aboutUs.characteristic3': 'Bảy ngôn ngữ',
  'webapp.account.aboutUs.companyDetail': 'Chúng tôi làm gì',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel là ví trên điện thoại và cũng là ứng dụng giao dịch cho một blockchain công khai. Trong một ứng dụng, bạn giữ tài sản, chuyển, mua bán và dùng các sản phẩm của nền tảng.',
  'webapp.account.aboutUs.companyDetail3':
    'Tài khoản, các lần chuyển tiền và lệnh của bạn được ghi trên blockchain, ai cũng có thể kiểm tra. Khóa riêng dùng để ký chỉ nằm trong điện thoại của bạn.',
  'webapp.account.aboutUs.layout1': 'Một tài khoản cho tất cả',
  'webapp.account.aboutUs.layout2':
    'Ví, giao dịch, quỹ, đoán giá, đổi nhanh, cổ tức và thẻ ghi nợ cùng thuộc một tài khoản, và bạn có thể chuyển tài sản qua lại giữa chúng.',
  'webapp.account.aboutUs.version': 'Ví cho blockchain công khai',
  'webapp.home.digInfo.detail1':
    '<h3>Xin lưu ý</h3><ul><li>Lệnh chỉ được tính sau khi <b>khớp</b>. Phần đã hủy không được tính.</li><li>Thu nhập thay đổi theo giao dịch và doanh thu mỗi ngày, <b>không được đảm bảo</b>.</li><li>Giao dịch luôn có rủi ro. Đừng giao dịch chỉ để đào coin.</li></ul>',
  'webapp.home.digInfo.digInfo2': 'Giao dịch là đào coin',
  'webapp.home.digInfo.digInfo3':
    'Bạn mua bán trên thị trường như thường lệ. Mỗi lệnh khớp được tính vào lượng đào coin của ngày đó.',
  'webapp.home.digInfo.digInfo4': 'Tính toán hằng ngày',
  'webapp.home.digInfo.digInfo5':
    'Nền tảng tổng hợp thu nhập đào coin mỗi ngày. Kết quả hiện ở trang chủ và trong báo cáo hoàn trả.',
  'webapp.home.digInfo.digInfo6': 'Xem thu nhập của bạn',
  'webapp.home.digInfo.digInfo7': 'Mục “Thu nhập của tôi” trong tài khoản liệt kê mọi khoản bạn đã nhận.',
  'webapp.login.aboutWallet1': 'Ví của bạn hoạt động thế nào',
  'webapp.login.aboutWallet2':
    'Tài khoản của bạn được ghi trên một blockchain công khai, và tài sản trong đó do các khóa kiểm soát. Điện thoại tính ra khóa từ tên tài khoản và mật khẩu; mật khẩu và khóa riêng không bao giờ rời khỏi điện thoại. Chỉ người biết mật khẩu mới dùng được tài sản trong tài khoản.',
  'webapp.login.aboutWallet3':
    'Vì vậy, không ai có thể lấy lại mật khẩu cho bạn. Nếu mất mật khẩu, bạn sẽ không bao giờ dùng được tài sản trong tài khoản nữa. Hãy chép mật khẩu ra, cất ở nơi an toàn và đừng cho ai biết, kể cả người tự xưng là nhân viên hỗ trợ.',
} satisfies Record<keyof typeof chinese, string>

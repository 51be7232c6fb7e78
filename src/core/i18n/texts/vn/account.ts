import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.certification.certificatd': 'Đã xác minh',
  'webapp.account.certification.click': 'Nhận mã',
  'webapp.account.certification.countDown': ' giây nữa có thể yêu cầu mã mới',
  'webapp.account.certification.validCode': 'Mã xác minh',
  'webapp.account.certification.validCodeError': 'Không gửi được mã. Vui lòng thử lại.',
  'webapp.account.certification.validCodeInput': 'Nhập mã xác minh',
  'webapp.account.income.fundsAccount': 'Tài khoản quỹ',
  'webapp.account.income.getmore': 'Xem thêm',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.slogan': 'Mảnh nhỏ làm nên tổng thể',
  'webapp.account.uncertified': 'Chưa xác minh',
} satisfies Record<keyof typeof chinese, string>

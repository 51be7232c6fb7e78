import type { account as chinese } from '../zh/account'

export const account = {
  'webapp.account.aboutUs.aboutus': 'Về chúng tôi',
  'webapp.account.certification.emailCertifi': 'Xác minh email',
  'webapp.account.certification.infoCertifi': 'Xác minh',
  'webapp.account.certification.mobileCertifi': 'Xác minh số điện thoại di động',
  'webapp.account.certification.realNameCertifi': 'Xác minh danh tính',
  'webapp.account.creditCard': 'Thẻ ghi nợ',
  'webapp.account.invite.poster1': 'Áp phích mời bạn',
  'webapp.account.inviteToRebate': 'Mời bạn, nhận hoa hồng',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
  'webapp.account.orderManage': 'Quản lý lệnh',
  'webapp.account.pledge': 'Thế chấp',
  'webapp.account.portfolio': 'Tài sản của tôi',
  'webapp.account.switchLanguage': 'Đổi ngôn ngữ',
  'webapp.account.user': 'Thông tin tài khoản',
} satisfies Record<keyof typeof chinese, string>

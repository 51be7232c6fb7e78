import type { card as chinese } from '../zh/card'

export const card = {
  'webapp.account.creditVerify.activeCard': 'Kích hoạt thẻ',
  'webapp.account.creditVerify.billFlow': 'Sao kê thẻ',
  'webapp.account.creditVerify.findPassword': 'Lấy lại mật khẩu',
  'webapp.account.creditVerify.title': 'Đăng ký thẻ',
} satisfies Record<keyof typeof chinese, string>

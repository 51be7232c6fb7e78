import type { wallet as chinese } from '../zh/wallet'

export const wallet = {
  transfer_receiving_code: 'Mã nhận tiền',
  transfer_title: 'Chuyển',
  wallet_modifyPassword: 'Đổi mật khẩu',
} satisfies Record<keyof typeof chinese, string>

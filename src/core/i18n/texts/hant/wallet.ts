import type { wallet as chinese } from '../zh/wallet'

export const wallet = {
  transfer_receiving_code: '收款碼',
  transfer_title: '轉帳',
  wallet_modifyPassword: '修改密碼',
} satisfies Record<keyof typeof chinese, string>

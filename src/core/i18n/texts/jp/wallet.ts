import type { wallet as chinese } from '../zh/wallet'

export const wallet = {
  transfer_receiving_code: '受取コード',
  transfer_title: '送金',
  wallet_modifyPassword: 'パスワードを変更',
} satisfies Record<keyof typeof chinese, string>

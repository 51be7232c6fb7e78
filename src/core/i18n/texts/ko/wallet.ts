import type { wallet as chinese } from '../zh/wallet'

export const wallet = {
  transfer_receiving_code: '받기 코드',
  transfer_title: '송금',
  wallet_modifyPassword: '비밀번호 변경',
} satisfies Record<keyof typeof chinese, string>

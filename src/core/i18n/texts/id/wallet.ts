import type { wallet as chinese } from '../zh/wallet'

export const wallet = {
  transfer_receiving_code: 'Kode terima',
  transfer_title: 'Transfer',
  wallet_modifyPassword: 'Ubah kata sandi',
} satisfies Record<keyof typeof chinese, string>

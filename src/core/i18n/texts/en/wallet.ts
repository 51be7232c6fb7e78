import type { wallet as chinese } from '../zh/wallet'

export const wallet = {
  transfer_receiving_code: 'Receiving code',
  transfer_title: 'Transfer',
  wallet_modifyPassword: 'change password',
} satisfies Record<keyof typeof chinese, string>

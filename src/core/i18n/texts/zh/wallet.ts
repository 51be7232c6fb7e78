export const wallet = {
  transfer_receiving_code: '收款码',
  transfer_title: '转账',
  wallet_modifyPassword: '修改密码',
} as const

import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.gameWallet.depositAddress': 'Địa chỉ nạp',
  'webapp.gameWallet.explanation1':
    'Địa chỉ này chỉ nhận <strong>RMC</strong>. Tài sản khác gửi đến sẽ bị mất. Số tiền nhận được sẽ vào ví trò chơi của bạn.',
  'webapp.gameWallet.explanation2':
    'Số lượng rút tối thiểu là <strong>{amountLimit} RMC</strong>. Hãy kiểm tra địa chỉ: tiền gửi nhầm không thể lấy lại.',
} satisfies Record<keyof typeof chinese, string>

import type { game as chinese } from '../zh/game'

export const game = {
  'webapp.gameWallet.depositAddress': '充值地址',
  'webapp.gameWallet.explanation1':
    '此地址只接收 <strong>RMC</strong>，轉入其他資產將無法找回。到帳後會記入您的遊戲錢包。',
  'webapp.gameWallet.explanation2': '最小提現數量為 <strong>{amountLimit} RMC</strong>。請核對地址，轉錯後無法找回。',
} satisfies Record<keyof typeof chinese, string>

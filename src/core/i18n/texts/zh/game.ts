export const game = {
  'webapp.gameWallet.depositAddress': '充值地址',
  'webapp.gameWallet.explanation1':
    '此地址只接收 <strong>RMC</strong>，转入其他资产将无法找回。到账后会记入您的游戏钱包。',
  'webapp.gameWallet.explanation2': '最小提现数量为 <strong>{amountLimit} RMC</strong>。请核对地址，转错后无法找回。',
} as const

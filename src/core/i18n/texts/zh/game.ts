export const game = {
  'webapp.game.financeRecord': '资金记录',
  'webapp.game.historyRecord': '历史记录',
  'webapp.game.rules': '规则',
  'webapp.game.title': '涨跌竞猜',
  'webapp.gameWallet.gameWallet': '游戏钱包',
} as const

import type { gameRules as chinese } from '../zh/gameRules'

export const gameRules = {
  'webapp.game.rule.p0': '預測比特幣（BTC/USDT）的價格在一輪結束時比開始時更高還是更低。每輪 1 分鐘或 5 分鐘。',
  'webapp.game.rule.p1': '1. 選擇每輪的時長和投入金額。金額為整數，最多 5,000 USDT。',
  'webapp.game.rule.p2': '2. 點擊<strong>看漲</strong>或<strong>看跌</strong>。訂單參與下一輪，提交後不能撤銷。',
  'webapp.game.rule.p3': '3. 開盤價是該輪開始時的價格，收盤價是該輪結束時的價格。',
  'webapp.game.rule.p4':
    '4. 預期收益和市場占比隨大家的投入而變化。看漲的市場占比為 60{per}，表示本輪 60{per} 的投入看漲。',
  'webapp.game.rule.p5':
    '<strong>猜對：</strong>退回投入金額，並按收益率獲得收益。例如投入 10 USDT，收益率為 85{per}，共得到 18.5 USDT。<br>',
  'webapp.game.rule.p6':
    '<strong>猜錯：</strong>失去 100{per} 的投入金額。<br><strong>價格不變：</strong>退回投入金額。',
  'webapp.game.rule.t1': '玩法',
  'webapp.game.rule.t2': '如何下單',
  'webapp.game.rule.t3': '結果',
} satisfies Record<keyof typeof chinese, string>

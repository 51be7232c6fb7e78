export const gameRules = {
  'webapp.game.rule.p0': '预测比特币（BTC/USDT）的价格在一轮结束时比开始时更高还是更低。每轮 1 分钟或 5 分钟。',
  'webapp.game.rule.p1': '1. 选择每轮的时长和投入金额。金额为整数，最多 5,000 USDT。',
  'webapp.game.rule.p2': '2. 点击<strong>看涨</strong>或<strong>看跌</strong>。订单参与下一轮，提交后不能撤销。',
  'webapp.game.rule.p3': '3. 开盘价是该轮开始时的价格，收盘价是该轮结束时的价格。',
  'webapp.game.rule.p4':
    '4. 预期收益和市场占比随大家的投入而变化。看涨的市场占比为 60{per}，表示本轮 60{per} 的投入看涨。',
  'webapp.game.rule.p5':
    '<strong>猜对：</strong>退回投入金额，并按收益率获得收益。例如投入 10 USDT，收益率为 85{per}，共得到 18.5 USDT。<br>',
  'webapp.game.rule.p6':
    '<strong>猜错：</strong>失去 100{per} 的投入金额。<br><strong>价格不变：</strong>退回投入金额。',
  'webapp.game.rule.t1': '玩法',
  'webapp.game.rule.t2': '如何下单',
  'webapp.game.rule.t3': '结果',
} as const

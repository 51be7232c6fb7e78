import type { gameRules as chinese } from '../zh/gameRules'

export const gameRules = {
  'webapp.game.rule.p0':
    'ラウンド終了時のビットコイン価格（BTC/USDT）が、開始時より上がるか下がるかを予想します。1ラウンドは1分または5分です。',
  'webapp.game.rule.p1': '1. ラウンドの長さと賭け金を選びます。賭け金は整数で、最大5,000 USDTです。',
  'webapp.game.rule.p2':
    '2. <strong>上がる</strong>か<strong>下がる</strong>をタップします。予想は次のラウンドに参加し、取り消せません。',
  'webapp.game.rule.p3': '3. 始値はラウンド開始時、終値はラウンド終了時の価格です。',
  'webapp.game.rule.p4':
    '4. 予想収益と賭け金の割合は、参加者全員の賭け金によって変わります。「上がる」が60{per}なら、このラウンドの賭け金の60{per}が「上がる」に賭けられています。',
  'webapp.game.rule.p5':
    '<strong>的中：</strong>賭け金が戻り、収益率に応じた利益が加わります。賭け金10 USDT、収益率85{per}なら、合計18.5 USDTです。<br>',
  'webapp.game.rule.p6':
    '<strong>はずれ：</strong>賭け金の100{per}を失います。<br><strong>価格が同じ：</strong>賭け金が戻ります。',
  'webapp.game.rule.t1': 'ゲームの内容',
  'webapp.game.rule.t2': '遊び方',
  'webapp.game.rule.t3': '結果',
} satisfies Record<keyof typeof chinese, string>

import type { gameRules as chinese } from '../zh/gameRules'

export const gameRules = {
  'webapp.game.rule.p0':
    'Will the price of a bitcoin (BTC/USDT) be higher or lower at the end of a round than at its start? A round takes 1 or 5 minutes.',
  'webapp.game.rule.p1': '1. Choose the length of the round and your stake: a whole number of USDT, up to 5,000.',
  'webapp.game.rule.p2':
    '2. Tap <strong>Up</strong> or <strong>Down</strong>. Your guess counts for the next round. It cannot be taken back.',
  'webapp.game.rule.p3':
    '3. The opening price is the price when the round starts, the closing price the one when it ends.',
  'webapp.game.rule.p4':
    '4. The return and the share of each side change with everybody’s stakes. If “Stakes” says 60{per} for Up, 60{per} of the money in this round is on Up.',
  'webapp.game.rule.p5':
    '<strong>Right:</strong> you get your stake back, and the return on top. With a stake of 10 USDT and a return of 85{per}, that is 18.5 USDT.<br>',
  'webapp.game.rule.p6':
    '<strong>Wrong:</strong> you lose 100{per} of your stake.<br><strong>Same price:</strong> you get your stake back.',
  'webapp.game.rule.t1': 'The game',
  'webapp.game.rule.t2': 'How to play',
  'webapp.game.rule.t3': 'Results',
} satisfies Record<keyof typeof chinese, string>

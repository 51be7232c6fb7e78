import { expect, test } from 'vitest'
import { movementLabel } from './movementLabel'

test.each([
  [1, '', 'webapp.game.coin'],
  [2, '1', 'webapp.game.withDraw'],
  [21, '1', 'webapp.gameWallet.gameBalanceAdd'],
  [22, '2', 'webapp.gameWallet.gameBalanceSub'],
  [23, '1', 'webapp.account.flash.deposit'],
  [23, '2', 'webapp.account.flash.withdraw'],
  [23, '3', undefined],
  ['23', '1', undefined],
  [4, '1', undefined],
])('type %j in direction "%s" is %s', (transType, direction, label) => {
  expect(movementLabel(transType, direction)).toBe(label)
})

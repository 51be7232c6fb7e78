/** Labels of a movement from a game and to a game. */
const game = ['webapp.gameWallet.gameBalanceAdd', 'webapp.gameWallet.gameBalanceSub'] as const

/** Returns the label of a movement's codes. `direction`: "1" in, "2" out. Unknown codes have none. */
export function movementLabel(transType: unknown, direction: string) {
  const index = direction === '1' ? 0 : direction === '2' ? 1 : undefined
  switch (transType) {
    case 1:
      return 'webapp.game.coin'
    case 2:
      return 'webapp.game.withDraw'
    case 21:
    case 22:
      return index === undefined ? undefined : game[index]
    case 23:
      return index === undefined
        ? undefined
        : (['webapp.account.flash.deposit', 'webapp.account.flash.withdraw'] as const)[index]
    default:
      return undefined
  }
}

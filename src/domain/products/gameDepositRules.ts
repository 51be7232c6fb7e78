import { game } from '@core/i18n/texts/game'
import { textsOf } from '@core/i18n/textsOf'
import { type AmountRule, atLeast } from '@domain/money/amountRules'
import { wholeAmount } from './productRules'

const { text } = textsOf(game)

/** Returns the rules of every deposit into a game: whole amounts from 10. */
export function gameDepositRules(): readonly AmountRule[] {
  return [atLeast(10, minimum => text('webapp.game.minDepositAmount', { minimum })), wholeAmount()]
}

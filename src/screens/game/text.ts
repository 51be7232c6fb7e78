import { account } from '@core/i18n/texts/account'
import { game } from '@core/i18n/texts/game'
import { textsOf } from '@core/i18n/textsOf'

export const { markup, text, useText } = textsOf(game, account)
